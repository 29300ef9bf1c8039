import { Env } from './Env.ts';
import { log } from './log.ts';
import { Platform } from './platform/Platform.ts';
import { friendServiceUrl, get, playerParams, post, sendOnceLoggedIn, waitForAccount } from './requests.ts';
import { encodeSeparators } from './utils/query.ts';

/** Quizzes that players write for other players. */
export class Quiz {
  static uploadCustomizeQuiz(show: string | undefined, quiz: string): void {
    const task = '上传自定义题目';
    if (!quiz) {
      log(`${task}失败:题目内容为空`);
      return;
    }
    const host = Platform.instance;
    const texts = { show: host.encodeForPost(show), quiz: host.encodeForPost(quiz) };
    waitForAccount(task)
      .then(account => post(friendServiceUrl('uploadQuiz'), { ...playerParams(account), ...texts }))
      .then(
        reply => log(`${task}成功`, reply),
        () => {},
      );
  }

  static async getRandomQuiz(): Promise<unknown> {
    return get(friendServiceUrl('getCustomizeQuiz'), playerParams(await waitForAccount('获取随机题目')));
  }

  static getQuizRank(authorOpenId: string): Promise<unknown> {
    if (authorOpenId)
      return get(friendServiceUrl('getQuizRank'), {
        gameId: Env.gameId,
        openId: encodeSeparators(authorOpenId),
      });
    const reason = '题库作者openid未就绪，获取答题排行失败';
    log(reason);
    return Promise.reject(reason);
  }

  static uploadAnswerQuizScore(quizOpenId: string, score: number | string, show?: string): void {
    const task = '上报答题分数';
    if (!quizOpenId) {
      log(`${task}失败:题目作者openid为空`);
      return;
    }
    const answer = {
      quizOpenId: encodeSeparators(quizOpenId),
      score: encodeSeparators(score),
      show: encodeSeparators(show),
    };
    sendOnceLoggedIn({
      task,
      url: friendServiceUrl('answerQuiz'),
      params: account => ({ ...playerParams(account), ...answer }),
    });
  }
}
