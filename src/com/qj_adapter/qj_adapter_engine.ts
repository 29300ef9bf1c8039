import { device, Node, stage } from '../../engine/index.ts';

/** Answers the framework's questions about the device and the stage, so that the framework doesn't depend on the engine. */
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
