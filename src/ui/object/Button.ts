import { Component } from './Component.ts';

/** A component that takes taps over its whole size and looks pressed under a finger. It makes no sound. */
export class Button extends Component {}
