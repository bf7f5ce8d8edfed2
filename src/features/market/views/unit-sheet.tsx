// Whether the market writes its prices in rials or in tomans.
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/overlays.tsx';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { type BoardUnit, boardUnitProvider, showPricesIn } from '../store/board.ts';
import { unitText } from './texts.ts';

export async function choosePriceUnit() {
  const present = appStore().get(boardUnitProvider);
  const option = (key: BoardUnit, label: string): ChoiceOption<BoardUnit> => ({
    key,
    label,
    icon: 'payments',
    ...(key === present && { tone: 'primary', trailing: <Icon className="text-primary" name="check_circle" /> }),
  });
  const chosen = await showActionSheet({
    title: unitText(tr),
    options: [option('rial', tr('ریال', 'Rial', 'ريال')), option('toman', tr('تومان', 'Toman', 'تومان'))],
  });
  if (!chosen || chosen === present) return;
  const { ok } = await showPricesIn(chosen);
  if (!ok) showFailureToast();
}
