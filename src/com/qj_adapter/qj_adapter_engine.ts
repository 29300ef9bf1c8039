import { device, Node, stage } from '../../engine/index.ts';

/** The few questions that the framework's hosts and sound players ask the engine. */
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
