/** One file that the game is given, and how it is made. */
export interface Resource {
  /** From the root of the repository: "res/..." for what the game loads, "src/..." for generated code. */
  path: string;
  /** Of a picture, in px of the file. Headless runs know pictures by this alone. */
  size?: { width: number; height: number };
  /** Of a sound, in ms. Headless runs know sounds by this alone. */
  duration?: number;
  make(): Uint8Array | string | Promise<Uint8Array | string>;
}

/** What the `index.ts` of a family of resources exports. Listing is quick: it renders nothing. */
export interface FamilyModule {
  resources(): Resource[] | Promise<Resource[]>;
}
