import { expect, test } from 'vitest';
import { play } from '../player/play.ts';
import { openComplaintForm } from './complaintForm.ts';

test('a complaint needs a description, and is sent with the reason that the player has chosen', async () => {
  const player = await play();
  const form = await openComplaintForm(player);
  await form.tap('诱导');
  expect(form.words()).toEqual(['客服', '请选择投诉原因', '诱导分享', '诱导关注', '诱导下载']);
  await form.tap('诱导分享');
  await form.tap('提交');
  expect(form.page.onStage).toBe(true);

  await form.describe('a&b='.padEnd(201, '啊'));
  expect(form.words()).toEqual(expect.arrayContaining(['投诉对象', '修仙聚宝盆', '200/200', '0/4']));
  expect(form.words()).not.toContain('请输入投诉内容');
  await form.tap('提交');
  expect(form.page.onStage).toBe(false);
  expect(player.screen.toasts).toEqual(['请输入投诉内容', '投诉成功']);
  const reports = player.services.requests('log').filter(({ params }) => params.eventid === '-91');
  expect(reports).toMatchObject([{ params: { param1: 'a&b='.padEnd(200, '啊'), param2: '诱导分享' } }]);
});

test('the complaint form covers the whole screen of a tall phone, and is empty when it is opened again', async () => {
  const player = await play({ stageHeight: 1560 });
  const form = await openComplaintForm(player);
  const opening = form.words();
  expect(player.run.engine.hitTest(360, 1550)).toBe(form.page);
  await form.tap('其他');
  await form.describe('没写完');
  await form.tapAt(40, 40);
  expect(form.page.onStage).toBe(false);

  const again = await openComplaintForm(player);
  expect(again.page).toBe(form.page);
  expect(again.words()).toEqual(opening);
  await again.tap('骚扰');
  expect(again.words()).toEqual(expect.arrayContaining(['请输入投诉内容', '0/200']));
});
