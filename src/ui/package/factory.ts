/*
 * Turns package data into a tree of UI objects. `createObject` finds the package, and
 * `createComponent` builds the children first, then links groups and holes among these siblings,
 * and finally hands them to a new component through `assemble`. Children that are components lead
 * back into `createComponent`, so nesting is handled by recursion. Changes that a parent makes to
 * inner children travel down as looks and are merged into the data before the objects exist.
 */
import { List } from '../list/List.ts';
import { Button } from '../object/Button.ts';
import { Component } from '../object/Component.ts';
import { Graph } from '../object/Graph.ts';
import { Group } from '../object/Group.ts';
import { Image } from '../object/Image.ts';
import { Loader } from '../object/Loader.ts';
import { ProgressBar } from '../object/ProgressBar.ts';
import type { UIObject } from '../object/UIObject.ts';
import { DesignedChild } from '../state/DesignedChild.ts';
import { mergeLooks } from '../state/looks.ts';
import { InputField } from '../text/InputField.ts';
import { TextField } from '../text/TextField.ts';
import type { ChildData, ComponentData, ComponentKind, Look, PackageData } from './format.ts';
import { ADDRESS_PREFIX, getPackage } from './packages.ts';

type ComponentClass = new () => Component;

const PLAIN_CLASSES: Record<ComponentKind, ComponentClass> = {
  component: Component,
  button: Button,
  progress: ProgressBar,
};

/**
 * Shared by all packages. The keys are full addresses, so equal component ids in two packages
 * don't collide.
 */
const registeredClasses = new Map<string, ComponentClass>();

/** Makes the factory create the component at this address as an instance of `componentClass`. */
export function registerClass(address: string, componentClass: ComponentClass): void {
  // Affects only components created from now on. A second class for the same address replaces the
  // first.
  registeredClasses.set(address, componentClass);
}

export function createObject(packageName: string, componentName: string): Component {
  return createComponent(getPackage(packageName), componentName);
}

/** Creates a component and its children. `look` contains the properties in which this instance differs from `source`. */
function createComponent(pack: PackageData, source: string | ComponentData, look: Look = {}): Component {
  const data = typeof source === 'string' ? componentData(pack, source) : source;
  const componentClass =
    registeredClasses.get(ADDRESS_PREFIX + pack.id + data.id) ?? PLAIN_CLASSES[data.kind ?? 'component'];
  // The merged child can itself carry `inner`, which the nested call then applies one level
  // deeper.
  const children = data.children.map(child => createChild(pack, mergeLooks(child, look.inner?.[child.name])));
  fillGroups(children);
  cutHolesInGraphs(children);
  const component = new componentClass();
  component.assemble({ name: typeof source === 'string' ? source : '', data, children, pages: look.pages });
  return component;
}

function componentData(pack: PackageData, name: string): ComponentData {
  // Names such as "toString" exist on every plain object, so only own properties count.
  if (!Object.hasOwn(pack.components, name)) {
    throw new Error(`The UI package "${pack.name}" has no component "${name}"`);
  }
  return pack.components[name];
}

function createChild(pack: PackageData, data: ChildData): DesignedChild {
  const object = createPlainObject(pack, data);
  object.name = data.name;
  // Without a pivot in the data, the object keeps the one it already has, which may come from its
  // own component.
  object.setPivot(...(data.pivot ?? [object.pivotX, object.pivotY]), data.anchored);
  // `createComponent` has already used `pages` and `inner`, so only the object's own properties
  // are applied here.
  object.applyLook(withoutInnerLooks(data));
  return new DesignedChild(object, data);
}

function createPlainObject(pack: PackageData, data: ChildData): UIObject {
  switch (data.kind) {
    case 'image':
      return new Image(pack, data);
    case 'loader':
      return new Loader(pack, data);
    case 'text':
      return new TextField(pack, data);
    case 'input':
      return new InputField(pack, data);
    case 'graph':
      return new Graph(data);
    case 'group':
      return new Group();
    case 'anchor':
      return new Component();
    case 'component':
      // The child's data also serves as the look, which passes on its `pages` and `inner`.
      return createComponent(pack, data.component, data);
    case 'list':
      // The item's data is looked up right away, so a wrong item name fails when the list is
      // created, not at its first item. The list calls the function for each item it needs, with a
      // look if that item differs from the component.
      return new List(data, componentData(pack, data.item), look => {
        const item = createComponent(pack, data.item, look);
        if (look) item.applyLook(withoutInnerLooks(look));
        return item;
      });
  }
}

function withoutInnerLooks({ pages, inner, ...own }: Look): Look {
  return own;
}

/**
 * Assigns the children to their groups. Inner groups get their members first, because the box of an outer group depends on the
 * boxes of its inner groups.
 */
function fillGroups(children: DesignedChild[], outer?: string): void {
  for (const { object, data } of children) {
    // At the top level `outer` is undefined, which matches the groups that lie in no other group.
    // Each deeper call handles the groups directly inside `outer`.
    if (data.group !== outer || data.kind !== 'group' || !(object instanceof Group)) continue;
    const members = children.filter(child => child.data.group === data.name);
    fillGroups(children, data.name);
    object.setMembers(members, data);
  }
}

function cutHolesInGraphs(children: DesignedChild[]): void {
  for (const { object, data } of children) {
    if (data.kind !== 'graph' || !data.hole) continue;
    // All siblings exist by now, so the hole may come before or after its graph in the list. If no
    // graph has that name, nothing is cut.
    const shape = children.find(child => child.data.name === data.hole)?.object;
    if (object instanceof Graph && shape instanceof Graph) object.cutHole(shape);
  }
}
