import { expect, test, vi } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { TransitionData } from '../index.ts';

const slide: TransitionData = {
  name: 'slide',
  tracks: [
    {
      target: 'dot',
      field: 'y',
      keys: [
        [0, 100],
        [1000, 200],
      ],
    },
  ],
  steps: [{ at: 800, target: 'dot', look: { visible: false } }],
  labels: { click: 500 },
};

async function animated(more?: Partial<TransitionData>) {
  const stage = await stageWith({
    main: {
      width: 720,
      height: 1280,
      children: [{ kind: 'anchor', name: 'dot', move: 1 }],
      transitions: [{ ...slide, ...more }],
    },
  });
  return { ...stage, dot: stage.child('dot'), transition: stage.main.transitions[0], done: vi.fn() };
}

test('a transition plays to its end even if its component has been removed from the stage', async () => {
  const { main, dot, transition, host, done } = await animated();
  main.height += 50;
  main.removeFromParent();
  dot.y = 999;
  transition.play(done);
  expect(dot.y).toBe(150);
  await host.advance(500);
  expect(dot.y).toBeCloseTo(200, 0);
  await host.advance(520);
  expect([dot.y, dot.visible, transition.playing, done.mock.calls.length]).toEqual([250, false, false, 1]);
});

test('stopping a transition sets its final values without running callbacks', async () => {
  const { dot, transition, host, done } = await animated();
  transition.setHook('click', done);
  transition.play(done);
  await host.advance(100);
  transition.stop();
  expect([dot.y, dot.visible]).toEqual([200, false]);
  dot.y = 5;
  transition.stop();
  await host.advance(2000);
  expect(dot.y).toBe(5);
  expect(done).not.toHaveBeenCalled();
});

test('playing a running transition restarts it, and its callback runs only once', async () => {
  const { transition, host, done } = await animated();
  transition.play(done);
  await host.advance(600);
  transition.play(done);
  await host.advance(900);
  expect(done).not.toHaveBeenCalled();
  await host.advance(3000);
  expect(done).toHaveBeenCalledOnce();
});

test('a transition that restarts itself a hundred times takes a hundred times its duration', async () => {
  const { transition, host } = await animated({ steps: [], labels: {}, duration: 110 });
  const flags: boolean[] = [];
  const again = () => {
    flags.push(transition.playing);
    transition.play(again);
  };
  transition.play(again);
  await host.advance(11_050);
  expect(flags).toEqual(Array(100).fill(false));
});

test('a transition waits for its delay and repeats as often as requested', async () => {
  const { dot, transition, host, done } = await animated();
  transition.play({ times: 2, delay: 500, done });
  await host.advance(400);
  expect([dot.y, transition.playing]).toEqual([0, true]);
  await host.advance(2000);
  expect(done).not.toHaveBeenCalled();
  await host.advance(150);
  expect(done).toHaveBeenCalledOnce();
});

test('an autoplaying transition also runs while hidden, and calls its hook on every repetition', async () => {
  const { main, transition, host } = await animated({ autoPlay: -1 });
  let passes = 0;
  main.visible = false;
  transition.setHook('click', () => ++passes === 3 && transition.stop());
  await host.advance(6000);
  expect([passes, transition.playing]).toEqual([3, false]);
});

test('in reverse, a transition undoes its steps and ends with its first values', async () => {
  const { dot, transition, host, done } = await animated();
  transition.playReverse(done);
  expect([dot.y, dot.visible]).toEqual([200, false]);
  await host.advance(1020);
  expect([dot.y, dot.visible, done.mock.calls.length]).toEqual([100, true, 1]);
});

test('if the animation that moves a component is restarted halfway, the component still returns to its original position', async () => {
  const tracks: TransitionData['tracks'] = [
    {
      field: 'x',
      keys: [
        [0, 0],
        [500, 40],
        [1000, 0],
      ],
    },
  ];
  const { main, transition, host } = await animated({ tracks });
  main.x = 300;
  transition.play();
  await host.advance(500);
  expect(main.x).toBeCloseTo(340, 0);
  transition.play();
  await host.advance(1100);
  expect(main.x).toBeCloseTo(300);
});
