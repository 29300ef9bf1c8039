import { Component } from './Component.ts';

/**
 * A button of a UI package. It takes taps over its whole size, and looks pressed while a finger is down on it. The code for
 * this is in `Component`.
 */
export class Button extends Component {}
