import { expect, test } from 'vitest';
import { readNames } from '../../resources/ui/names.ts';
import { openSamplerLobby } from './sampler.ts';

test('every UI component can be created and drawn, has a class of its own, and contains all parts that the game uses', async () => {
  const { peek } = await openSamplerLobby();
  const names = readNames();
  const faults = await peek(`(async () => {
    const { bindingFaults, bindingOf } = await import('/tests/ui/bindingFaults.ts');
    const names = ${JSON.stringify(names)};
    const shelf = player.find('lobbyscene');
    for (let first = 0; first < names.length; first += 50) {
      const views = names.slice(first, first + 50).map(({ name }) => bindingOf(name).createInstance());
      // Draw the components small, because drawing in software is slow.
      for (const view of views) shelf.addChild(view).setScale(0.1);
      await player.advance(20);
      for (const view of views) view.dispose();
    }
    return names.flatMap(bindingFaults);
  })()`);
  expect(names.length).toBeGreaterThanOrEqual(565);
  expect(faults).toEqual([]);
});
