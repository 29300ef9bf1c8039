/** The weights of an identity number's first 17 digits in its checksum. */
const DIGIT_WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
/** The last character of an identity number, by the remainder of the checksum. */
const CHECK_DIGITS = '10X98765432';

export const isFullName = (name: string): boolean => [...name].length >= 2;

/** Whether the text is a valid identity number: 17 digits and a matching check character. */
export function isIdentityNumber(code: string): boolean {
  if (!/^\d{17}[\dX]$/i.test(code)) return false;
  const sum = DIGIT_WEIGHTS.reduce((total, weight, place) => total + weight * Number(code[place]), 0);
  return CHECK_DIGITS[sum % 11] === code[17].toUpperCase();
}
