/** Middle, size and stroke width of the new zero, in thousandths of the font size. They match the font's other digits. */
const ZERO_SHAPE = { x: 333, y: 360, width: 530, height: 712, pen: 94, slant: 0.06 };
/**
 * Number of control points of each oval. This is enough for a smooth curve, and few enough to fit into the space of the old
 * glyph.
 */
const CONTROL_POINTS = 6;

type Point = [x: number, y: number];

/** Returns the byte position of each table in a TrueType file. */
function tableOffsets(font: Buffer): Record<string, number> {
  const entries = Array.from({ length: font.readUInt16BE(4) }, (_, index) => 12 + 16 * index);
  return Object.fromEntries(
    entries.map(at => [font.toString('latin1', at, at + 4), font.readUInt32BE(at + 8)]),
  );
}

/** Returns the glyph number of a character. Reads the font's first character map, which must consist of segments (format 4). */
function glyphIndex(font: Buffer, cmap: number, code: number): number {
  const map = cmap + font.readUInt32BE(cmap + 8);
  const bytes = font.readUInt16BE(map + 6);
  let end = map + 14;
  while (font.readUInt16BE(end) < code) end += 2;
  const start = end + bytes + 2;
  const [delta, offset] = [start + bytes, start + 2 * bytes];
  const away = font.readUInt16BE(offset);
  const glyph = away ? font.readUInt16BE(offset + away + 2 * (code - font.readUInt16BE(start))) : code;
  return (glyph + font.readUInt16BE(delta)) % 0x10000;
}

/**
 * Returns the control points of an oval. The curve runs between them, not through them. `turn` is -1 for an outline and 1 for a
 * hole.
 */
function ovalOutline(width: number, height: number, turn: number): Point[] {
  const reach = 0.5 / Math.cos(Math.PI / CONTROL_POINTS);
  return Array.from({ length: CONTROL_POINTS }, (_, corner) => {
    const angle = (turn * corner * 2 * Math.PI) / CONTROL_POINTS;
    const up = height * reach * Math.sin(angle);
    const across = width * reach * Math.cos(angle) + ZERO_SHAPE.slant * up;
    return [Math.round(ZERO_SHAPE.x + across), Math.round(ZERO_SHAPE.y + up)];
  });
}

/**
 * Encodes two outlines as a TrueType glyph: the box around them, the last point of each outline, and each point as its distance
 * from the previous one.
 */
function glyphFrom(points: Point[]): Buffer {
  const flags = points.map(() => 0);
  const distances = (axis: 0 | 1) =>
    points.flatMap((point, index) => {
      const distance = point[axis] - (points[index - 1]?.[axis] ?? 0);
      const [short, same] = [2 << axis, 16 << axis];
      if (distance === 0 || (distance > 0 && distance < 256)) flags[index] |= same;
      if (distance === 0) return [];
      if (Math.abs(distance) > 255) return [distance >> 8, distance];
      flags[index] |= short;
      return [Math.abs(distance)];
    });
  const [across, up] = [distances(0), distances(1)];
  const [halfWidth, halfHeight] = [ZERO_SHAPE.width / 2, ZERO_SHAPE.height / 2];
  const box = [
    ZERO_SHAPE.x - halfWidth,
    ZERO_SHAPE.y - halfHeight,
    ZERO_SHAPE.x + halfWidth,
    ZERO_SHAPE.y + halfHeight,
  ];
  const head = [2, ...box, CONTROL_POINTS - 1, 2 * CONTROL_POINTS - 1, 0].flatMap(value => [
    value >> 8,
    value,
  ]);
  // Some of these numbers don't fit into a byte. `Buffer.from` keeps only their lowest eight bits, as the font format requires.
  return Buffer.from([...head, ...flags, ...across, ...up]);
}

/** Replaces the zero of the display font. The original zero is a box, which looks like the character 口 in small labels. */
export function withOvalZero(face: Buffer): Buffer {
  const font = Buffer.from(face);
  const { cmap, loca, glyf } = tableOffsets(font);
  const place = loca + 4 * glyphIndex(font, cmap, '0'.charCodeAt(0));
  const [start, end] = [font.readUInt32BE(place), font.readUInt32BE(place + 4)];
  const { width, height, pen } = ZERO_SHAPE;
  const zero = glyphFrom([
    ...ovalOutline(width, height, -1),
    ...ovalOutline(width - 2 * pen, height - 2 * pen, 1),
  ]);
  if (zero.length > end - start) throw new Error('The zero of the display face leaves no room for another.');
  font.fill(0, glyf + start, glyf + end);
  zero.copy(font, glyf + start);
  return font;
}
