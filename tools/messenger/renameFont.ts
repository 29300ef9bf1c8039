/** The names inside a font that are replaced: family, full name and PostScript name. */
const CHANGED_NAME_IDS = [1, 4, 6];
const WINDOWS_PLATFORM_ID = 3;
const TABLE_DIRECTORY_START = 12;
const TABLE_DIRECTORY_ENTRY_BYTES = 16;
const NAME_TABLE_HEADER_BYTES = 6;
const NAME_RECORD_BYTES = 12;

/**
 * Returns a copy of a TTF font with another family name. The messenger reads the name from the file, and would show only one of
 * two fonts with the same name. The new name is written over the old one, so it can't be longer.
 */
export function renameFont(font: Buffer, family: string): Buffer {
  const renamed = Buffer.from(font);
  const entries = Array.from(
    { length: font.readUInt16BE(4) },
    (_, index) => TABLE_DIRECTORY_START + index * TABLE_DIRECTORY_ENTRY_BYTES,
  );
  const entry = entries.find(at => font.toString('latin1', at, at + 4) === 'name')!;
  const [table, length] = [font.readUInt32BE(entry + 8), font.readUInt32BE(entry + 12)];
  const strings = table + font.readUInt16BE(table + 4);
  const name = Buffer.from(family, 'utf16le').swap16();

  for (let index = 0; index < font.readUInt16BE(table + 2); index++) {
    const record = table + NAME_TABLE_HEADER_BYTES + index * NAME_RECORD_BYTES;
    if (
      font.readUInt16BE(record) !== WINDOWS_PLATFORM_ID ||
      !CHANGED_NAME_IDS.includes(font.readUInt16BE(record + 6))
    )
      continue;
    if (name.length > font.readUInt16BE(record + 8))
      throw new Error(`The font has no room for the name "${family}".`);
    renamed.writeUInt16BE(name.length, record + 8);
    name.copy(renamed, strings + font.readUInt16BE(record + 10));
  }

  let checksum = 0;
  for (let at = table; at < table + length; at += 4) checksum = (checksum + renamed.readUInt32BE(at)) >>> 0;
  renamed.writeUInt32BE(checksum, entry + 4);
  return renamed;
}
