type Child = Node | string;

/** Texts become text nodes, so that nothing the game or a server says is ever read as markup. */
export function element(className: string, ...children: Child[]): HTMLDivElement {
  const made = document.createElement('div');
  made.className = className;
  made.append(...children);
  return made;
}

export function button(className: string, label: string, onClick: () => void): HTMLButtonElement {
  const made = document.createElement('button');
  made.className = className;
  made.textContent = label;
  made.addEventListener('click', event => {
    event.stopPropagation();
    onClick();
  });
  return made;
}
