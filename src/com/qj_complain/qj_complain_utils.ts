/*
 * Builds the texts, input boxes and backgrounds of the complaint form in one common style, and
 * places them in their parents.
 */
import { type Node, Shape, Text, TextInput } from '../../engine/index.ts';
import { Color_Text_Gray, FONT } from './style.ts';

export class qj_complain_utils {
  /** Creates a text that ignores taps, so that a button below the text still gets them. */
  static createText(text: string, size = 34, color = '#000000'): Text {
    // `Object.assign` sets the properties on the new text and returns that same text, not a copy.
    return Object.assign(new Text({ font: FONT, size, color }), { text, touchable: false });
  }

  static createInputText(text = '', size = 34): TextInput {
    return Object.assign(new TextInput({ font: FONT, size, color: Color_Text_Gray }), {
      multiline: true,
      text,
    });
  }

  /**
   * The line along the bottom can start further right than the box, which leaves a gap at the left
   * margin.
   */
  static createBGShape(width: number, height: number, fill: string, line: string, lineStart = 0): Shape {
    return new Shape()
      .drawRect(0, 0, width, height, { fill, border: line })
      .drawLine({ x: lineStart, y: height - 1 }, { x: width, y: height - 1 }, line);
  }

  static removeSelf(node: Node): void {
    node.removeFromParent();
  }
}

export const createSmallText = (text: string): Text =>
  qj_complain_utils.createText(text, 28, Color_Text_Gray);

/**
 * Returns the child with its own type, so that a caller can go on with calls such as `setSize` or
 * `on`.
 */
export function addAt<Child extends Node>(parent: Node, child: Child, x = 0, y = 0): Child {
  child.position.set(x, y);
  parent.addChild(child);
  return child;
}
