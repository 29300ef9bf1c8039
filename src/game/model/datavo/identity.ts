/** Of the first 17 digits. */
const DIGIT_WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
/** By the remainder of the weighted sum. */
const CHECK_DIGITS = '10X98765432';

export const isFullName = (name: string): boolean => [...name].length >= 2;

/** Whether these are the 18 signs of an identity card, the last of which checks the others. */
export function isIdentityNumber(code: string): boolean {
  if (!/^\d{17}[\dX]$/i.test(code)) return false;
  const sum = DIGIT_WEIGHTS.reduce((total, weight, place) => total + weight * Number(code[place]), 0);
  return CHECK_DIGITS[sum % 11] === code[17].toUpperCase();
}
