export const oneOf = <Item>(items: readonly Item[]): Item => items[Math.floor(Math.random() * items.length)];

export const sometimes = (chance: number): boolean => Math.random() < chance;
