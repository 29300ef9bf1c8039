import type { Node, Text } from '../../src/engine/index.ts';
import type { HeadlessPlayer } from '../player/play.ts';

/** Opens the complaint form. `player.tap` can't find its buttons, so the returned functions find them by text or position. */
export async function openComplaintForm(player: HeadlessPlayer) {
  const { engine, host } = player.run;
  const { qj_complain } = await import('../../src/com/index.ts');
  const page = engine.stage.addChild(qj_complain.create(10001));

  const within = (node: Node): Node[] =>
    node.visible
      ? [node, ...node.children.flatMap(child => (child instanceof engine.Node ? within(child) : []))]
      : [];
  const texts = () => within(page).filter((node): node is Text => node instanceof engine.Text && !!node.text);
  const tapAt = async (x: number, y: number) => {
    host.tap(x, y);
    await player.advance(100);
  };

  return {
    page,
    tapAt,
    nodes: () => within(page),
    words: () => texts().map(({ text }) => text),
    tap(words: string): Promise<void> {
      const { x, y } = texts()
        .find(({ text }) => text === words)!
        .localToStage(10, 10);
      return tapAt(x, y);
    },
    async describe(text: string): Promise<void> {
      await this.tap('请输入投诉内容');
      host.type(text);
      host.closeTextField();
    },
  };
}
