// {"level":14,"bgLevel":3,"currency":{"Coin":5000000,"TimeCoin":20000,"RedBag":8.46}}
// Shows what an old web view must be able to do: the lobby, a level-up, a video, and each mini-game while it is played.
//   npm run shots -- tools/phoneTour.js --tall --old 75

// Use fixed random numbers, so that the screenshots of two browsers can be compared.
let lot = 1;
Math.random = () => {
  lot = (lot * 16807) % 2147483647;
  return lot / 2147483647;
};
const leave = async () => {
  player.closeWindows();
  game.open('LobbyScene');
  await player.waitFor('lobbyscene.btn_LevelUp');
};
const enter = async (scene, start) => {
  game.open(scene);
  await player.waitFor(() => !player.sees('loadingComp') && player.sees(start));
  // Drop the rewards of the level-up and of the last game. Otherwise, their windows would cover this scene.
  game.GameMgr.Inst.data.owed.length = 0;
  game.ActiveMgr.getfivecar = null;
  await player.waitFor(() => {
    player.closeWindows();
    return player.canTap(start);
  });
  await shot();
};

await shot();
await player.tap('lobbyscene.btn_LevelUp');
await film(3, 700);
await player.waitFor('winGetCoinDouble.btn_doubleGet');
await film(1, 800);
await player.tap('winGetCoinDouble.btn_doubleGet', 300);
await shot();
await player.advance(4000);
document.querySelector('.watched').click();
await film(1, 1500);

await enter('HoodleScene', 'hoodleScene.hoodleView.progForce');
await player.drag('hoodleScene.hoodleView.progForce', { y: 100 });
await film(2, 500);
await player.waitFor(() => player.windows.length);
await film(1, 800);
await leave();

await enter('TurtleScene', 'TurtleScene.btn_start');
await player.tap('TurtleScene.btn_start', 1500);
await player.tap('FoldTurtle');
await film(2, 900);
await leave();

await enter('CattleScene', 'CattleGame.clickMask');
await player.advance(4000);
await player.tap('CattleGame.clickMask');
await film(3, 1200);
await leave();

await enter('JudgeScene', 'judgescene.btn_start');
await player.tap('judgescene.btn_start');
await player.waitFor(() => player.canTap('judgescene.click_l'));
await shot();
await player.tap('judgescene.click_l');
await film(1, 600);
await leave();

await enter('RedBagRainScene', 'redBagRainSecen.readyComp');
await player.tap('redBagRainSecen.readyComp');
await film(2, 3000);
