// Says that the messages of an account are read, or that its number has yet to prove right.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { heardAccountIdsProvider } from '../../store/sender-check.ts';

export function LinkedMark({ accountId }: { accountId: string }) {
  const t = useTexts();
  const isHeard = useAtomValue(heardAccountIdsProvider)?.has(accountId);
  if (isHeard === undefined) return null;
  return (
    <span
      className={`flex items-center gap-4 text-label font-bold ${isHeard ? 'shrink-0 text-success' : 'text-text-muted'}`}
    >
      <Icon name={isHeard ? 'check_circle' : 'hourglass_empty'} size={16} />
      {isHeard
        ? t('پیامک وصله', 'SMS on', 'الرسائل مفعّلة')
        : t('منتظر اولین پیامک', 'Waiting for an SMS', 'بانتظار أول رسالة')}
    </span>
  );
}
