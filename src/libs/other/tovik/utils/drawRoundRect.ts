export interface StrokeContext {
  strokeStyle: unknown;
  lineWidth: number;
  beginPath(): void;
  arc(x: number, y: number, radius: number, from: number, to: number): void;
  closePath(): void;
  stroke(): void;
}

/** Draws the white outline of a rectangle with round corners. */
export function drawRoundRect(
  context: StrokeContext,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  lineWidth: number,
): void {
  const [left, right] = [x + radius, x + width - radius];
  const [top, bottom] = [y + radius, y + height - radius];
  context.beginPath();
  context.arc(left, top, radius, Math.PI, Math.PI * 1.5);
  context.arc(right, top, radius, Math.PI * 1.5, Math.PI * 2);
  context.arc(right, bottom, radius, 0, Math.PI * 0.5);
  context.arc(left, bottom, radius, Math.PI * 0.5, Math.PI);
  context.closePath();
  context.strokeStyle = '#FFF';
  context.lineWidth = lineWidth;
  context.stroke();
}
