// The complaint form imitates a page of the phone's system, so it doesn't use the game's style.

/** Width of the page's left margin. */
export const Left = 30;

export const Color_Page = '#f9f9f9';
export const Color_Navigate = '#f2f2f2';
export const Color_line = '#d8d7dc';
export const Color_Bg2 = '#f2f1f6';
export const Color_Text_Gray = '#87868b';
export const Color_White = '#ffffff';
export const Color_Green = '#1aac19';
export const Color_Green_Dark = '#328736';

/** Phones without the first font use the game's plainest font. */
export const FONT = ['微软雅黑', 'GameSansLight'];
