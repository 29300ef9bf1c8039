import type { ChildData, ComponentData, PackageData } from '../../../src/ui/package/format.ts';
import type { Description } from '../language/component.ts';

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
export function bindingModule(data: PackageData, descriptions: Description[]): string {
  const components = Object.entries(data.components);
  const classes = descriptions
    .filter(({ name }) => data.components[name])
    .map(description => classOf(description, data.components[description.name]));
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

function classOf({ name, alias, file }: Description, component: ComponentData): string {
  const { controllers = [], children, transitions = [] } = component;
  const fields = [
    ...controllers.map(({ name, pages }) => [name, `ui.Controller<${pages.map(quoted).join(' | ')}>`]),
    ...children.map(child => [child.name, typeOf(child)]),
    ...transitions.map(({ name }) => [name, 'ui.Transition']),
  ];
  return `/** Described in resources/ui/components/${file} */
export class fui_${name} extends Bound${baseOf(component)} {
  static readonly URL = \`\${ADDRESS}${component.id}\`;
  static createInstance(): fui_${name} {
    return create('${name}') as fui_${name};
  }
${fields.map(([field, type]) => `  declare ${field}: ${type};\n`).join('')}}
${alias ? `export { fui_${name} as fui_${alias} };\n` : ''}`;
}

const quoted = (page: string): string => `'${page}'`;

const baseOf = ({ kind = 'component' }: ComponentData): string => BASES[kind];

function typeOf(child: ChildData): string {
  if (child.kind === 'list') return `ui.List<fui_${child.item}>`;
  if (child.kind !== 'component') return `ui.${PLAIN_CLASSES[child.kind]}`;
  return typeof child.component === 'string' ? `fui_${child.component}` : `ui.${baseOf(child.component)}`;
}
