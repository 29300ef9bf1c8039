import { expect, test } from 'vitest';
import { openSamplerLobby } from './sampler.ts';

test('every UI component can be created and drawn', async () => {
  const { peek } = await openSamplerLobby();
  const count = await peek(`(async () => {
    const { bindings } = await import('/tests/ui/bindings.ts');
    const shelf = player.find('lobbyscene');
    for (let first = 0; first < bindings.length; first += 50) {
      const views = bindings.slice(first, first + 50).map(binding => binding.createInstance());
      // Draw the components small, because drawing in software is slow.
      for (const view of views) shelf.addChild(view).setScale(0.1);
      await player.advance(20);
      for (const view of views) view.dispose();
    }
    return bindings.length;
  })()`);
  expect(count).toBeGreaterThanOrEqual(565);
});
