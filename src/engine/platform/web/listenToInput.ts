import type { EngineDriver, PointerPhase } from '../Platform.ts';
import type { Screen } from './Screen.ts';

const WHEEL_LINE_HEIGHT = 32;

/** Passes the page's mouse, touch and key events to the engine, with positions on the stage. */
export function listenToInput(screen: Screen, engine: EngineDriver): void {
  const { canvas } = screen;
  const feed = (phase: PointerPhase) => (event: PointerEvent) =>
    engine.pointer(phase, ...screen.toStage(event), event.pointerId);

  canvas.addEventListener('pointerdown', event => {
    if (event.button !== 0) return;
    // Receive the events of a drag even when the finger leaves the canvas.
    if (event.isTrusted) canvas.setPointerCapture(event.pointerId);
    feed('down')(event);
  });
  canvas.addEventListener('pointermove', feed('move'));
  canvas.addEventListener('pointerup', feed('up'));
  canvas.addEventListener('pointercancel', feed('cancel'));

  // Prevent the click that follows a touch. It would take the focus from a text field that the touch has just opened.
  canvas.addEventListener('touchend', event => event.cancelable && event.preventDefault());
  canvas.addEventListener('contextmenu', event => event.preventDefault());

  const onWheel = (event: WheelEvent) => {
    event.preventDefault();
    const pixels = event.deltaY * (event.deltaMode === WheelEvent.DOM_DELTA_PIXEL ? 1 : WHEEL_LINE_HEIGHT);
    engine.wheel(...screen.toStage(event), pixels / screen.shape.scale);
  };
  canvas.addEventListener('wheel', onWheel, { passive: false });
  window.addEventListener('keyup', event => engine.keyUp(event.keyCode, event.ctrlKey));
}
