/** Drives one view, which belongs to its parent. */
export class CompBase<View> {
  declare view: View;

  Init(view: View): void {
    this.view = view;
  }

  Dispose(): void {}
}
