import { Component } from './Component.ts';

/** Takes taps over its whole size, and looks pressed while a finger is down. It makes no sound. */
export class Button extends Component {}
