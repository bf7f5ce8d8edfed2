// Says once that more friends have been confirmed since the person last looked.
import { cutOr } from '#core/model/json.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';

const seenProvider = prefAtom('moaref.taeed.seen', plainText, '');

export function announceConfirmed(count: number) {
  const store = appStore();
  // Whoever looks for the first time is told nothing.
  const more = count - cutOr(store.get(seenProvider), count);
  store.set(seenProvider, String(count));
  if (more <= 0) return;
  void burstConfetti();
  showToast({
    kind: 'success',
    icon: 'celebration',
    title:
      more === 1
        ? tr('یک دعوت تأیید شد', 'An invite was confirmed', 'تم تأكيد دعوة')
        : tr(`${more} دعوت تأیید شد`, `${more} invites were confirmed`, `تم تأكيد ${more} دعوات`),
  });
}
