import { device, Node, stage } from '../../engine/index.ts';

/** Connects the classes in `src/com` to the game engine. */
export class qj_adapter_engine {
  onPC(): boolean {
    return device.isDesktop;
  }

  onIOS(): boolean {
    return device.isIOS;
  }

  stageHeight(): number {
    return stage.height;
  }

  stageWidth(): number {
    return stage.width;
  }

  createBitmap(): Node {
    return new Node();
  }
}
