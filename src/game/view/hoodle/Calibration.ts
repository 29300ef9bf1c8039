import type { HoodleRow } from '../../model/confvo/miniGameRows.ts';
import { JSSaveTxtFileUtil } from '../../utils/JSSaveTxtFileUtil.ts';
import type { Flight } from './Flight.ts';

/** The pin field is read as channels of 100 px, from here. */
const FIRST_CHANNEL_X = 59;

/** The debug build's run through all forces on the device itself, which ends in a text file of where each landed. */
export class Calibration {
  force: number;

  private _testResult = '';

  constructor(private readonly _config: HoodleRow) {
    this.force = _config.BaseForce;
  }

  /** Notes a shot and moves on to the next force; false when that was the last. */
  recordShot({ force, restingPlace, cutinPosX }: Flight): boolean {
    const channel = Math.floor((cutinPosX - FIRST_CHANNEL_X) / 100);
    this._testResult += `力：${force}  结果：${restingPlace}  切入点 ：${channel}\r\n`;
    if (this.force >= this._config.MaxForce) {
      JSSaveTxtFileUtil.saveFile('测试力.txt', this._testResult);
      return false;
    }
    this.force += this._config.StepForce;
    return true;
  }
}
