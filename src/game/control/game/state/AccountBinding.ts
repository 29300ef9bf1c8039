import { qj_common, qj_common_def_platformtype } from '../../../../com/index.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { bindAccount, isBound } from '../payout/binding.ts';

/** Money is paid to a messenger account, so every withdrawal first makes sure that there is one. */
class AccountBinding {
  /** `withdraw` gets the value once the account is bound, and is not called when that fails. */
  cashOut<Value>(value: Value, withdraw: (value: Value) => void): void {
    const onBound = () => withdraw(value);
    const bind = () => {
      if (GameDef.LOGINTYPE === qj_common_def_platformtype.PF_WX || isBound()) onBound();
      else bindAccount({ onBound, tellsBargain: true });
    };
    if (isBound() || qj_common.platform.userInfo?.openid) bind();
    else ViewMgr.Inst.showWindow(screens.WinBindWx, bind);
  }
}

export const accountBinding = new AccountBinding();
