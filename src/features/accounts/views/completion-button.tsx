// The small reminder on an account of which something is missing.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { isAccountComplete } from '../logic/completion.ts';
import { declinedCompletionsProvider } from '../store/declined-completions.ts';
import { openAccountCompletion } from './open-account-completion.ts';

/**
 * Shows nothing in two cases, a complete account or one whose id is in the declined set. The set
 * is read through an atom, so declining elsewhere takes the button away without the parent passing
 * anything down.
 */
export function CompletionButton({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const declined = useAtomValue(declinedCompletionsProvider);
  // Stands after both hooks on purpose: React needs the same hooks in the same order on each
  // render, also when nothing is drawn.
  if (isAccountComplete(account) || declined.has(account.id)) return null;
  return (
    <Button
      aria-label={t('تکمیلِ اطلاعاتِ حساب', 'Complete account details', 'إكمال معلومات الحساب')}
      // The finger may miss the small circle by a little.
      className="relative grid shrink-0 place-items-center rounded-full bg-[#fef4e6] p-4 text-[#b54708] after:absolute after:-inset-10"
      onPress={() => void openAccountCompletion(account.id)}
    >
      <Icon name="fact_check" size={15} />
    </Button>
  );
}
