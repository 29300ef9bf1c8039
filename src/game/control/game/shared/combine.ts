/** A name that two parts have leaves a type without members, so that nothing compiles until one gives way. */
type Both<A, B> = [keyof A & keyof B] extends [never] ? A & B : { twoPartsHave: keyof A & keyof B };
type AllOf<Parts, Whole = unknown> = Parts extends [infer First, ...infer Rest]
  ? Whole extends { twoPartsHave: unknown }
    ? Whole
    : AllOf<Rest, Both<Whole, First>>
  : Whole;

/**
 * Gives the first part the fields, methods and accessors of all the others. Unlike a chain of `extends` it needs no
 * class at import time, so the parts may import the managers that import them.
 */
export function combine<Parts extends [object, ...object[]]>(...[whole, ...parts]: Parts): AllOf<Parts> {
  for (const part of parts) {
    const members = { ...methodsOf(part), ...Object.getOwnPropertyDescriptors(part) };
    // A field without a first value is not here yet: its name is left to the compiler.
    const taken = Object.keys(members).find(name => name in whole);
    if (taken) throw new Error(`Two parts have a member "${taken}"`);
    Object.defineProperties(whole, members);
  }
  return whole as AllOf<Parts>;
}

function methodsOf(part: object): PropertyDescriptorMap {
  if (part.constructor === Object) return {};
  const { constructor: _, ...methods } = Object.getOwnPropertyDescriptors(Object.getPrototypeOf(part));
  return methods;
}
