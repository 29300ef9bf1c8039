import { qj_common } from '../../../../com/index.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { isBound, logInAndBind } from '../payout/binding.ts';

/** Makes sure that a messenger account is bound before each withdrawal. The money is paid to this account. */
class AccountBinding {
  cashOut<Value>(value: Value, withdraw: (value: Value) => void): void {
    const onBound = () => withdraw(value);
    const bind = () => {
      if (isBound()) onBound();
      else logInAndBind({ onBound, tellsBargain: true });
    };
    if (isBound() || qj_common.platform.userInfo?.openid) bind();
    else ViewMgr.Inst.showWindow(screens.WinBindWx, bind);
  }
}

export const accountBinding = new AccountBinding();
