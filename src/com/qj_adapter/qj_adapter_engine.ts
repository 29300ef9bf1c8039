import { device, Node, stage } from '../../engine/index.ts';

/** Gives the framework data about the device and the stage. */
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
