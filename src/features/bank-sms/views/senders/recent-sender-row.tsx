// Somebody who wrote to this phone: what they wrote last, and whether they are known as a bank's sender.
import { useAtomValue } from 'jotai';
import { useServerText } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { areSameSender } from '../../logic/senders.ts';
import type { RecentSender } from '../../store/sender-check.ts';
import { smsSendersProvider } from '../../store/senders.ts';

/**
 * Draws one sender as a pressable card with its address, last message, age and message count. The
 * sender's own data comes from the caller, while whether it is already recorded is looked up in
 * the shared list of senders, so the row changes by itself when that list does.
 */
export interface RecentSenderRowProps {
  sender: RecentSender;
  selected?: boolean;
  onPress: () => void;
}

/**
 * Icon and colour are decided apart: selection wins over the bank icon, which wins over the plain
 * message icon, while the colour depends on isRecorded alone. The recorded chip also takes the
 * place of the bank-like one, so both never show together. A receivedAt of 0 leaves out the age
 * but keeps the count.
 */
export function RecentSenderRow({ sender, selected = false, onPress }: RecentSenderRowProps) {
  const { address, preview, receivedAt, count, isBankLike } = sender;
  const t = useTexts();
  const ago = useAgo();
  const ownText = useServerText();
  // The list can be undefined; the sender then counts as not recorded. Numbers are compared
  // through areSameSender, as in the check for taken numbers, so both places agree on what the
  // same sender is.
  const isRecorded = useAtomValue(smsSendersProvider)?.some((known) => areSameSender(known.sender, address)) ?? false;
  return (
    <AppCard onPress={onPress} padding="px-12 py-10" raised={false} selected={selected}>
      <div className="flex items-start gap-12">
        <span
          className={`grid size-38 shrink-0 place-items-center rounded-12 ${isRecorded ? 'bg-success-soft text-success' : 'bg-primary/12 text-primary'}`}
        >
          <Icon name={selected ? 'check' : isBankLike ? 'account_balance' : 'sms'} size={18} />
        </span>
        <div className="whole-words">
          <p className="flex flex-wrap items-center gap-x-8 gap-y-2">
            <bdi className="text-body font-bold" dir="ltr">
              {address}
            </bdi>
            {isRecorded ? (
              <StatusChip label={t('ثبت‌شده', 'Recorded', 'مسجّل')} variant="success" />
            ) : (
              isBankLike && <StatusChip label={t('شبیهِ بانک', 'Looks like a bank', 'يشبه البنك')} variant="warning" />
            )}
          </p>
          {preview && <p className="line-clamp-2 text-caption text-text-secondary">{ownText(preview)}</p>}
          <p className="text-label-medium text-text-muted">
            {receivedAt > 0 && `${ago(receivedAt)} • `}
            {t(`${count} پیامک`, `${count} messages`, `${count} رسالة`)}
          </p>
        </div>
      </div>
    </AppCard>
  );
}
