import { Component } from './Component.ts';

/**
 * A button of a UI package. `Component` contains its code: it takes taps over its whole size, and looks pressed while a finger
 * is down.
 */
export class Button extends Component {}
