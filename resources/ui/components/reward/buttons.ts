import {
  ACCEPTING,
  breathing,
  button,
  type Child,
  component,
  DECLINING,
  sweepPlace,
  videoButton,
} from '../../kit.ts';

/** A button that can draw attention: the game's class `Attention` makes it pulse and shine. */
export const calling = (name: string, like: Child, controllers?: Record<string, string[]>) =>
  component(name, {
    like,
    controllers,
    pivot: 'center',
    children: { effectContainer: sweepPlace() },
    transitions: { breathing: breathing() },
  });

export const btn_sure = component('btn_sure', {
  like: button('确定', 'gold', { width: 420 }),
  children: { effectContainer: sweepPlace() },
});

export const btn_getMoneyOne = component('btn_getMoneyOne', {
  like: button('收下', 'jade', { width: DECLINING.width }),
});
export const btn_getMoneyTwo = calling(
  'btn_getMoneyTwo',
  videoButton('双倍领取', { width: ACCEPTING.width }),
);
export const btn_getByVideo = calling('btn_getByVideo', videoButton('免费领取', { width: 420 }));
