// Marks a plan that lacks something, and leads to the questions about it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { useTexts } from '#core/state/language.ts';
import { InfoBanner } from '#core/ui/messages/info-banner.tsx';
import { plansToSetUpProvider } from '../store/plans.ts';
import { completePlan } from './open.tsx';

/**
 * Shows nothing unless the user may update plans and this plan is on the list of those to set up.
 */
export function SetupHint({ plan }: { plan: Aghsat }) {
  const t = useTexts();
  const mayEdit = useAtomValue(permissionSetProvider).allows('aghsat_update');
  // Compares by identity, so the caller must pass the very object held in the provider's list. A
  // copy with the same id would not be found, and the banner would stay hidden.
  const isIncomplete = useAtomValue(plansToSetUpProvider).includes(plan);
  if (!mayEdit || !isIncomplete) return null;
  return (
    <InfoBanner
      icon="auto_fix_high"
      onPress={() => void completePlan(plan)}
      text={t(
        'تکمیلِ تنظیماتِ خودکارسازیِ این وام',
        'Finish this loan’s automation setup',
        'إتمام إعداد الأتمتة لهذا القرض',
      )}
      tone="warning"
    />
  );
}
