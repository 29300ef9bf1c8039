import { EventDef } from '../../../def/EventDef.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { record, store } from '../save/access.ts';

/** Video counters in the save record. `playVideoCount` counts started videos, and `endVideoCount` those watched to the end. */
export class VideoFields {
  get playVideoCount(): number {
    return record().playVideoCount;
  }

  addPlayVideoCount(): void {
    record().playVideoCount++;
    store();
  }

  get endVideoCount(): number {
    return record().endVideoCount;
  }

  addEndVideoCount(): void {
    record().endVideoCount++;
    store();
  }

  get LowFiveBlessCarPartVideo(): number {
    return record().lowFiveBlessCarPartVideo;
  }

  addLowFiveBlessCarPartVideo(): void {
    EventMgr.Inst.SendEvent(EventDef.UI_VIDEO_SUCCESS);
    record().lowFiveBlessCarPartVideo++;
    store();
  }

  get HighFiveBlessCarPartVideo(): number {
    return record().highFiveBlessCarPartVideo;
  }

  addHighFiveBlessCarPartVideo(): void {
    record().highFiveBlessCarPartVideo++;
    store();
  }
}
