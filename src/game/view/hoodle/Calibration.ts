import type { HoodleRow } from '../../model/confvo/miniGameRows.ts';
import { JSSaveTxtFileUtil } from '../../utils/JSSaveTxtFileUtil.ts';
import type { Flight } from './Flight.ts';

/** For the report, the pin field is divided into channels of 100 px. The first channel starts at this x. */
const PIN_FIELD_LEFT_X = 59;

/** Debug builds only: shoots once with each force and saves a text file that says where each ball has landed. */
export class Calibration {
  force: number;

  private _testResult = '';

  constructor(private readonly _config: HoodleRow) {
    this.force = _config.BaseForce;
  }

  recordShotAndRaiseForce({ force, restingPlace, cutinPosX }: Flight): boolean {
    const channel = Math.floor((cutinPosX - PIN_FIELD_LEFT_X) / 100);
    this._testResult += `力：${force}  结果：${restingPlace}  切入点 ：${channel}\r\n`;
    if (this.force >= this._config.MaxForce) {
      JSSaveTxtFileUtil.saveFile('测试力.txt', this._testResult);
      return false;
    }
    this.force += this._config.StepForce;
    return true;
  }
}
