import type { ChildData, ComponentData, PackageData } from '../../../src/ui/package/format.ts';
import type { Listed } from '../names.ts';

const BASES = { component: 'Component', button: 'Button', progress: 'ProgressBar' };
const PLAIN_CLASSES = {
  image: 'Image',
  loader: 'Loader',
  text: 'TextField',
  input: 'InputField',
  graph: 'Graph',
  group: 'Group',
  anchor: 'Component',
};

/**
 * Returns the source code of the generated classes, one for each component of a package, and of the binder that registers them.
 */
export function bindingModule(data: PackageData, names: Listed[]): string {
  const components = Object.entries(data.components);
  const classes = components.map(([name, component]) => classOf(name, component, names));
  const bases = new Set(Object.values(data.components).map(baseOf));
  return `// Made from resources/ui by \`npm run resources\`. Change the descriptions there, not this file.
import * as ui from '../../../ui/index.ts';

const ADDRESS = 'ui://${data.id}';
const create = (name: string): unknown => ui.createObject('${data.name}', name);

${[...bases].map(boundBase).join('\n')}
${classes.join('\n')}
export class ${data.name}Binder {
  static bindAll(): void {
    for (const binding of [
${components.map(([name]) => `      fui_${name},`).join('\n')}
    ]) ui.registerClass(binding.URL, binding);
  }
}
`;
}

/**
 * The base of all generated classes. The fields are set from the names in the package at run time, which keeps the game's
 * script small.
 */
const boundBase = (base: string): string => `class Bound${base} extends ui.${base} {
  protected override onConstruct(): void {
    this.bindParts();
  }
}
`;

function classOf(name: string, component: ComponentData, names: Listed[]): string {
  const listed = names.find(entry => entry.name === name);
  const { controllers = [], children, transitions = [] } = component;
  const meaningOf = (controller: string, pages: string[]) =>
    pages.map((page, index) => `${index}: ${listed?.controllers[controller]?.[index] ?? page}`).join(' | ');
  const fields: [field: string, type: string, note?: string][] = [
    ...controllers.map(({ name, pages }): [string, string, string] => [
      name,
      'ui.Controller',
      meaningOf(name, pages),
    ]),
    ...children.map((child): [string, string, string?] => [
      child.name,
      typeOf(child),
      listed?.children.find(({ name }) => name === child.name)?.note,
    ]),
    ...transitions.map(({ name }): [string, string] => [name, 'ui.Transition']),
  ];
  const role = listed?.unused ? `Unused, and without a look: ${listed.role}` : listed?.role;
  return `${comment(role, '')}export class fui_${name} extends Bound${baseOf(component)} {
  static readonly URL = \`\${ADDRESS}${component.id}\`;
  static createInstance(): fui_${name} {
    return create('${name}') as fui_${name};
  }
${fields.map(([field, type, note]) => `${comment(note, '  ')}  declare ${field}: ${type};\n`).join('')}}
${listed?.alias ? `export { fui_${name} as fui_${listed.alias} };\n` : ''}`;
}

const comment = (words: string | undefined, indent: string): string =>
  words ? `${indent}/** ${words.replaceAll('*/', '* /')} */\n` : '';

const baseOf = ({ kind = 'component' }: ComponentData): string => BASES[kind];

function typeOf(child: ChildData): string {
  if (child.kind === 'list') return `ui.List<fui_${child.item}>`;
  if (child.kind !== 'component') return `ui.${PLAIN_CLASSES[child.kind]}`;
  return typeof child.component === 'string' ? `fui_${child.component}` : `ui.${baseOf(child.component)}`;
}
