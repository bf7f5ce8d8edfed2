// What the office is told after a suggestion went into its text.
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';

export const sayWritten = () =>
  showToast({
    kind: 'success',
    icon: 'auto_awesome',
    title: tr(
      'اعمال شد؛ با «واگرد» در نوارابزار برمی‌گردد.',
      'Applied; use Undo in the toolbar to revert.',
      'تم التطبيق؛ يمكنك التراجع من شريط الأدوات.',
    ),
  });

export const sayLost = () =>
  showToast({
    kind: 'warning',
    title: tr(
      'متن انتخاب‌شده در این میان عوض شده است؛ چیزی تغییر نکرد.',
      'The selected text was changed in the meantime; nothing was replaced.',
      'تغيّر النص المحدد في هذه الأثناء؛ لم يُستبدل شيء.',
    ),
  });

/** For fields beside the text: the undo of the toolbar belongs to the text alone. */
export const offerOld = (bringBack: () => void) =>
  showUndoMessage({
    text: tr('اعمال شد', 'Applied', 'تم التطبيق'),
    icon: 'auto_awesome',
    tone: 'success',
    onAction: bringBack,
  });
