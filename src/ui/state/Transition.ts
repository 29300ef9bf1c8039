import { callSafely, Ease, timers } from '../../engine/index.ts';
import type { Look, TrackData, TransitionData } from '../package/format.ts';
import type { DesignedChild } from './DesignedChild.ts';
import { mergeLooks, onlyPropertiesOf } from './looks.ts';

export interface PlayOptions {
  /** How many times the animation plays. -1: endlessly. */
  times?: number;
  delay?: number;
  done?: () => void;
}

interface Track extends Omit<TrackData, 'target'> {
  target: DesignedChild;
  /** How far this track has moved the component itself. Undefined for all other tracks. */
  offset?: number;
}

/**
 * A moment at which a callback can run (`label`) or properties change (`step`). If the transition plays in reverse, the step
 * restores `before`.
 */
interface Moment {
  at: number;
  label?: string;
  step?: { target: DesignedChild; look: Look; before: Look };
}

interface Run {
  reversed: boolean;
  timesLeft: number;
  /** Time since the current repetition began. Negative during the delay. */
  time: number;
  /** How many entries of `#moments` the current repetition has passed. */
  passed: number;
  done?: () => void;
}

/** An animation that is defined in the UI package. It runs even while its component is hidden. */
export class Transition {
  readonly name: string;
  readonly duration: number;
  readonly #tracks: Track[];
  readonly #moments: Moment[];
  readonly #hooks = new Map<string, () => void>();
  #run: Run | null = null;
  /** By how many ms the last frame went past the end. If `done` plays the transition again, it starts with this time. */
  #leftOverMs = 0;

  constructor(data: TransitionData, find: (target: string | undefined) => DesignedChild) {
    this.name = data.name;
    this.#tracks = data.tracks.map(track => ({
      ...track,
      target: find(track.target),
      offset: !track.target && (track.field === 'x' || track.field === 'y') ? 0 : undefined,
    }));
    this.#moments = momentsOf(data, find);
    const ends = [...data.tracks.map(({ keys }) => keys.at(-1)![0]), ...this.#moments.map(({ at }) => at)];
    this.duration = data.duration ?? Math.max(0, ...ends);
  }

  get playing(): boolean {
    return this.#run !== null;
  }

  /**
   * Starts from the first values of the animation. If the transition is playing already, restarts it, and the old `done` never
   * runs.
   */
  play(options: PlayOptions | (() => void) = {}): void {
    this.#start(typeof options === 'function' ? { done: options } : options, false);
  }

  loop(): void {
    this.#start({ times: -1 }, false);
  }

  setLooping(isOn: boolean): void {
    if (!isOn) this.stop();
    else if (!this.playing) this.loop();
  }

  playReverse(done?: () => void): void {
    for (const { step } of this.#moments) step?.target.applyLook(step.look);
    this.#start({ done }, true);
  }

  /** Jumps to the end of the animation. Neither `done` nor a hook runs. */
  stop(): void {
    const run = this.#run;
    if (!run) return;
    this.#run = null;
    timers.clear(this.#advance, this);
    this.#applyTracks(run.reversed ? 0 : this.duration);
    for (let moment = this.#nextMoment(run); moment; moment = this.#nextMoment(run)) {
      run.passed++;
      applyStep(moment, run);
    }
  }

  /** Sets the callback for a label. It runs each time the animation reaches the label. */
  setHook(label: string, hook: () => void): void {
    this.#hooks.set(label, hook);
  }

  #start({ times = 1, delay = 0, done }: PlayOptions, reversed: boolean): void {
    const run = {
      reversed,
      timesLeft: times < 0 ? Infinity : times,
      time: this.#leftOverMs - delay,
      passed: 0,
      done,
    };
    this.#run = run;
    timers.frameLoop(1, this.#advance, this);
    if (run.time >= 0) this.#playUpTo(run);
  }

  #advance(elapsed: number): void {
    const run = this.#run!;
    run.time += elapsed;
    if (run.time < 0) return;
    this.#playUpTo(run);
    if (this.#run !== run || run.time < this.duration) return;
    // Even a very long frame ends only one repetition.
    const leftOver = this.duration ? run.time % this.duration : 0;
    if (--run.timesLeft > 0) {
      run.time = leftOver;
      run.passed = 0;
      this.#playUpTo(run);
      return;
    }
    this.#run = null;
    timers.clear(this.#advance, this);
    this.#leftOverMs = leftOver;
    if (run.done) callSafely(run.done);
    this.#leftOverMs = 0;
  }

  #playUpTo(run: Run): void {
    const time = Math.min(run.time, this.duration);
    const at = run.reversed ? this.duration - time : time;
    this.#applyTracks(at);
    // Stop if `#run` has changed, because a hook can stop or restart the transition.
    for (let moment = this.#nextMoment(run); moment && this.#run === run; moment = this.#nextMoment(run)) {
      if (run.reversed ? moment.at < at : moment.at > at) return;
      run.passed++;
      applyStep(moment, run);
      const hook = moment.label && this.#hooks.get(moment.label);
      if (hook) callSafely(hook);
    }
  }

  #nextMoment({ reversed, passed }: Run): Moment | undefined {
    return this.#moments.at(reversed ? -1 - passed : passed);
  }

  #applyTracks(at: number): void {
    for (const track of this.#tracks) applyValue(track, valueAt(track.keys, at));
  }
}

function momentsOf(data: TransitionData, find: (target: string | undefined) => DesignedChild): Moment[] {
  const soFar = new Map<DesignedChild, Look>();
  const steps = [...(data.steps ?? [])]
    .sort((a, b) => a.at - b.at)
    .map(({ at, target: name, look }) => {
      const target = find(name);
      const earlier = soFar.get(target) ?? {};
      soFar.set(target, mergeLooks(earlier, look));
      return {
        at,
        step: { target, look, before: mergeLooks(target.currentLook(look), onlyPropertiesOf(earlier, look)) },
      };
    });
  const labels = Object.entries(data.labels ?? {}).map(([label, at]) => ({ at, label }));
  return [...steps, ...labels].sort((a, b) => a.at - b.at);
}

function applyStep({ at, step }: Moment, { reversed }: Run): void {
  step?.target.applyLook(reversed && at > 0 ? step.before : step.look);
}

function valueAt(keys: TrackData['keys'], at: number): number {
  let next = 0;
  while (next < keys.length && keys[next][0] <= at) next++;
  if (next === 0) return keys[0][1];
  const from = keys[next - 1];
  const to = keys[next];
  if (!to) return from[1];
  return from[1] + (to[1] - from[1]) * Ease[to[2] ?? 'linear']((at - from[0]) / (to[0] - from[0]));
}

function applyValue(track: Track, value: number): void {
  const { field, target } = track;
  const { object, shift } = target;
  if (field === 'scale') object.setScale(value, value);
  else if (track.offset !== undefined) {
    object[field] += value - track.offset;
    track.offset = value;
  } else object[field] = value + (field in shift ? shift[field as keyof typeof shift] : 0);
}
