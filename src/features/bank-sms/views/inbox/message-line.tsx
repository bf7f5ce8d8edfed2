// What a bank's message says, in one line: which way the money went, how much, whose message it is and when it came.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { Amount, useMoney, usePlainMoney, useServerText } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage } from '#core/state/language.ts';
import { useAgo, useDayText } from '#core/state/today.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import type { BankMessage } from '../../logic/message.ts';

export interface MessageLineProps {
  message: BankMessage;
  /** Nothing more is to be done about it. */
  isQuiet?: boolean;
  /** It was opened to be recorded: its amount is shown also while amounts are hidden. */
  isPlain?: boolean;
  id?: string;
  trailing?: ReactNode;
}

export function MessageLine({ message, isQuiet = false, isPlain = false, id, trailing }: MessageLineProps) {
  const { amount, foreign, direction, senderLabel, accountId, receivedAt } = message;
  const [ago, dayText] = [useAgo(), useDayText()];
  // What was pasted may state a later hour of today.
  const when = receivedAt > now() ? dayText(receivedAt) : ago(receivedAt);
  const [money, plainMoney] = [useMoney(), usePlainMoney()];
  const { own, ofRials } = isPlain ? plainMoney : money;
  const amountText = foreign ? own(foreign.amount, foreign.currencyId) : ofRials(amount);
  const accountName = useAtomValue(bankAccountsByIdProvider).get(accountId)?.name;
  const isExpense = direction === 'hazine';
  const ink = isQuiet ? 'text-text-secondary' : isExpense ? 'text-danger' : 'text-success';
  return (
    <div className="capped-growth flex flex-wrap items-center gap-x-12 gap-y-6">
      <span className={`grid size-38 shrink-0 place-items-center rounded-12 bg-current/12 ${ink}`}>
        <Icon name={isExpense ? 'south_west' : 'north_east'} size={18} />
      </span>
      <div className="whole-words basis-[6rem]" id={id}>
        <Amount className={`text-body-large font-bold ${ink}`} text={amountText} wraps />
        <p className="line-clamp-2 text-caption text-text-muted">
          {[senderLabel, accountName, when].filter(Boolean).map((part, index) => (
            <span key={part}>
              {index > 0 && ' • '}
              <bdi>{part}</bdi>
            </span>
          ))}
        </p>
      </div>
      {trailing}
    </div>
  );
}

/** The message in the bank's own words. */
export function MessageBody({ message: { body }, isPlain = false }: Pick<MessageLineProps, 'message' | 'isPlain'>) {
  const language = useLanguage();
  const covered = useServerText();
  return (
    <p className="line-clamp-4 text-caption whitespace-pre-line text-text-secondary" dir="auto">
      {isPlain ? localizedDigits(body, language) : covered(body)}
    </p>
  );
}
