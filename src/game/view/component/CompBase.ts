/** Controls one view. The view belongs to its parent, so `Dispose` doesn't remove it. */
export class CompBase<View> {
  declare view: View;

  Init(view: View): void {
    this.view = view;
  }

  Dispose(): void {}
}
