/** A generated file and how to make it. */
export interface Resource {
  /**
   * Path from the root of the repository. It begins with "res/" if the game loads the file, and with "src/" if the file is
   * generated code.
   */
  path: string;
  /** Only for pictures: size of the file in px. Tests without a browser don't load pictures, but need their size. */
  size?: { width: number; height: number };
  /** Only for sounds: duration in ms. Tests without a browser don't load sounds, but need their duration. */
  duration?: number;
  make(): Uint8Array | string | Promise<Uint8Array | string>;
}

/** The exports of `index.ts` in each folder that generates files, such as `resources/sounds`. */
export interface FamilyModule {
  /** Lists the files without making them. This must be fast. */
  resources(): Resource[] | Promise<Resource[]>;
}
