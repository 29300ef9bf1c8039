import type { MessengerApi } from '../../src/libs/other/tovik/index.ts';
import { answer, refuse } from './answers.ts';
import type { Messenger } from './Messenger.ts';

/** How many characters of a toast fit beside an icon. */
const MAX_CHARACTERS_BESIDE_ICON = 7;
const ICONS: Record<string, string> = { success: '✓', error: '✗', loading: '…' };

/** Simulates the messenger's functions that show something above the game, or leave the game. */
export function screenCalls(host: Messenger) {
  const { screen } = host;

  return {
    showModal({ title = '', content, confirmText, cancelText = '取消', showCancel = true, ...call }) {
      const modal = { title, content, confirmText, cancelText: showCancel ? cancelText : undefined };
      answer(call, () => screen.modal(modal).then(confirm => ({ confirm, cancel: !confirm })));
    },
    showToast: ({ title, icon = 'success' }) =>
      screen.toast(icon === 'none' ? title : `${ICONS[icon]} ${title.slice(0, MAX_CHARACTERS_BESIDE_ICON)}`),
    showLoading({ title, mask }) {
      host.loadingSign = { mask };
      screen.toast(title);
    },
    hideLoading() {
      host.loadingSign = undefined;
    },
    setClipboardData: call =>
      answer(call, async () =>
        (await screen.copy(call.data)) ? screen.toast('内容已复制') : refuse('clipboard'),
      ),

    // The game isn't told whether the player has really shared. It only notices that the player leaves and returns.
    async shareAppMessage({ title, imageUrl, query }) {
      host.hide();
      await screen.share({ title, imageUrl, url: `?host=messenger&${query}` });
      host.show();
    },
    updateShareMenu() {},
    showShareMenu() {},
    onShareAppMessage(content) {
      host.menuShare = content;
    },

    chooseImage: call => answer(call, () => ({ tempFilePaths: host.album.slice(0, call.count) })),
    saveImageToPhotosAlbum: call => answer(call, () => host.album.push(call.filePath)),
    previewImage: ({ urls }) => screen.openPage(urls[0]),
    openCustomerServiceConversation: () => screen.openApp('客服会话'),
    navigateToMiniProgram: call =>
      answer(call, () => (host.opensOtherApps ? screen.openApp(call.appId ?? '') : refuse('cancel'))),
    exitMiniProgram: () => screen.exit(),
  } satisfies Partial<MessengerApi>;
}
