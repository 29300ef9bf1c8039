import { parseRecord } from '../../../com/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { ExtraRedType } from '../../def/ExtraRedType.ts';
import { GameDef } from '../../def/GameDef.ts';
import { VideoParma } from '../../def/VideoParma.ts';
import { numberOf } from '../../model/datavo/numberOf.ts';
import { type CSMkAnswerNetVO, CSMkDrawNetVO, CSMkEndNetVO, CSMkIndexNetVO } from '../../model/netvo/quiz.ts';
import { accepted } from '../../model/netvo/reply.ts';
import { Notice } from '../../view/component/Notice.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { NetMgr } from '../NetMgr.ts';
import { GameMgr } from './GameMgr.ts';
import { ExtraPot } from './payout/ExtraPot.ts';
import { repeat, Unheard } from './payout/Unheard.ts';
import type { VideoEnd } from './QJCommonMgr.ts';
import { type JudgeServerMessage, messageOf } from './quiz/replies.ts';
import { record, store } from './save/access.ts';
import { Question } from './shared/Question.ts';

const EXTRA_PACKET = 1;

/** What the backend knows of the player's idiom quiz: his questions, his place, and the extra red packet. */
export class JudgeMgr {
  private static _inst: JudgeMgr | undefined;

  static get Inst(): JudgeMgr {
    JudgeMgr._inst ??= new JudgeMgr();
    return JudgeMgr._inst;
  }

  readonly pot = new ExtraPot({
    kind: ExtraRedType.Meihouwang,
    title: '恭喜获得真假猴王红包',
    request: () => CSMkDrawNetVO.creat(EXTRA_PACKET),
    refresh: (done, failed) => this.sendUpdateServerMsg(done, failed),
    refused: '提现失败',
    showsProgress: true,
  });

  /** The ranking goes by what the backend has heard of a game, and in which order. */
  private readonly _answers = new Unheard('answer', {
    look: ({ request }, told) => (request ? repeat(request, told) : told(false)),
  });
  private _message = messageOf({});

  /** An app that was ended early may still owe the end of a game. */
  init(): void {
    new Question(answered => this.reportEnd(answered)).ask();
  }

  get severJudgeMessage(): JudgeServerMessage {
    return this._message;
  }

  set severJudgeMessage(message: JudgeServerMessage) {
    this.pot.follow(message);
    this._message = message;
    EventMgr.Inst.SendEvent(EventDef.Game_Judge_ServerMessageChange);
  }

  /** For the quiz's videos, which fill its extra red packet. */
  get videoEnd(): VideoEnd {
    return {
      parma: VideoParma.Judge,
      callBack: () => this.sendUpdateServerMsg(() => this.checkGetExtraCash()),
    };
  }

  /** `failed` runs in place of `done` when the reply is refused, unreadable or lost. */
  sendUpdateServerMsg(done?: () => void, failed?: () => void): void {
    const onReply = (text: string) => {
      const reply = accepted(text);
      if (reply) this.severJudgeMessage = messageOf(reply);
      (reply ? done : failed)?.();
    };
    NetMgr.Inst.sendMsg(CSMkIndexNetVO.creat(), this, onReply, failed);
  }

  tellAnswer(request: CSMkAnswerNetVO): void {
    this._answers.report({ kind: 'answer', id: 0, yuan: 0, request });
  }

  /**
   * Tells the backend that a game has ended, unless it knows. Without that the game has no place in the ranking, and the
   * next one would replace it. `known` gets the seconds that the backend has counted.
   */
  reportEnd(known: (seconds?: number) => void, failed?: () => void): void {
    if (!record().judge_isEndOwed) {
      known();
      return;
    }
    const onReply = (text: string) => {
      if (!parseRecord(text)) return failed?.();
      record().judge_isEndOwed = false;
      store();
      known(numberOf(accepted(text)?.useTime));
    };
    // After it the backend takes no more answers.
    this._answers.afterAll(() => NetMgr.Inst.sendMsg(CSMkEndNetVO.creat(), this, onReply, failed));
  }

  checkGetExtraCash(): void {
    this.pot.offer();
  }

  /** Outside its hours a toast names them. */
  checkIsOpen(): boolean {
    if (GameMgr.Inst.getCurJudgeTime()) return true;
    const hours = GameDef.Judge_OpenTimeList.map(([start, end]) => `${start}:00-${end}:00`);
    Notice.show(`每天${hours.join(',')}开启`);
    return false;
  }
}
