/** One line of the table that `npm run bench` prints. */
export interface Figure {
  what: string;
  value: number;
  budget: number;
  unit: string;
}

declare module 'vitest' {
  interface TaskMeta {
    figure?: Figure;
  }
}
