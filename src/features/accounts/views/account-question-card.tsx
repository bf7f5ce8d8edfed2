// Asks on the page of an account what one tap can answer: its type, or its currency.
import { useAtomValue } from 'jotai';
import { guessedTypeOfAccount } from '#core/model/account-type.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyFormatterProvider, profileCurrencyProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { accountTypes } from '../logic/account-types.ts';
import { isOwnBalanceGuessed } from '../logic/balance.ts';
import { showBalanceCorrectionSheet } from './balance-correction-sheet.tsx';
import { useHeldText } from './held-text.ts';
import { SuggestedMark } from './suggested-mark.tsx';

/**
 * Asks one question at a time, in a fixed order: the type, then a guessed balance, then the
 * currency. Each answer is saved to the account, and the next question appears once the changed
 * record arrives here as the account prop. When nothing is left to ask, the card renders nothing.
 */
export function AccountQuestionCard({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const currencies = useAtomValue(currencyFormatterProvider);
  // Falls back to toman when the profile names no currency, so the currency question has a home
  // option to offer first.
  const ownCurrency = useAtomValue(profileCurrencyProvider) ?? tomanCurrencyId;
  // While the list is not there it counts as empty, which keeps the currency question away instead
  // of asking it too early.
  const transactions = useAtomValue(collections.transaction.listProvider) ?? [];
  // Spreads the answer over the whole account, because save gets a full record and not just the
  // changed field. A failure ends in a toast and the promise still resolves, so callers may drop
  // it with void.
  const answer = (part: Partial<HesabBanki>) =>
    collections['hesab-banki'].save({ ...account, ...part }).catch(showErrorToast);

  if (!account.noe) {
    // The guess is only highlighted; nothing is saved until a tap. If it is undefined, no option
    // stands out and the suggestion mark is absent.
    const guess = guessedTypeOfAccount(account);
    return (
      <QuestionCard
        icon="category"
        isGuessed={guess !== undefined}
        options={accountTypes.map(({ type, icon, text }) => ({
          key: type,
          icon,
          label: text(t),
          highlighted: type === guess,
        }))}
        onAnswer={(noe) => void answer({ noe })}
        title={t('این حساب چه نوعیه؟', 'What kind of account is this?', 'ما نوع هذا الحساب؟')}
      />
    );
  }
  if (isOwnBalanceGuessed(account)) return <GuessedBalanceCard account={account} onConfirmed={answer} />;
  // Collects the currency of each transaction that is not in a home currency and has this account
  // at either end, so a foreign transfer into the account counts as much as one out of it.
  // Returning an empty array drops a transaction, which lets flatMap filter and map in one pass.
  const foreign = transactions.flatMap(({ currencyId, hesabBankiId, hesabBankiMaghsadId }) =>
    currencyId && !isHomeCurrency(currencyId) && [hesabBankiId, hesabBankiMaghsadId].includes(account.id)
      ? [currencyId]
      : [],
  );
  // An account that already has a currency is not asked again, and without foreign transactions
  // there is no reason to doubt the currency.
  if (account.currencyId || foreign.length === 0) return null;
  // The Set keeps the first of each currency: own currency A with transactions in B, B and C gives
  // A, B, C. Duplicates would also give two buttons the same React key.
  return (
    <QuestionCard
      icon="currency_exchange"
      options={[...new Set([ownCurrency, ...foreign])].map((id) => ({
        key: id,
        icon: 'payments',
        label: currencies.nameOf(id),
      }))}
      onAnswer={(currencyId) => void answer({ currencyId })}
      title={t('این حساب به چه ارزیه؟', 'Which currency is this account in?', 'بأي عملة هذا الحساب؟')}
    />
  );
}

/** Until now this account was only known in rials. */
function GuessedBalanceCard({ account, onConfirmed }: GuessedBalanceCardProps) {
  const t = useTexts();
  const held = useHeldText(account.id);
  // Accepting means copying the guessed mojodiAvaliyeHads into mojodiAvaliyeArzi, by way of the
  // parent's answer function.
  const confirm = () => onConfirmed({ mojodiAvaliyeArzi: account.mojodiAvaliyeHads });
  // Confirms only after the correction sheet has resolved to a truthy result. Otherwise nothing is
  // written and the question stays.
  const correct = async () => {
    if (await showBalanceCorrectionSheet(account)) await confirm();
  };
  return (
    <QuestionCard
      icon="currency_exchange"
      onAnswer={(key) => void (key === 'yes' ? confirm() : correct())}
      options={[
        { key: 'yes', icon: 'check', label: t('بله، درست است', 'Yes, that’s right', 'نعم، صحيح'), highlighted: true },
        { key: 'no', icon: 'edit', label: t('نه، درستش می‌کنم', 'No, I’ll correct it', 'لا، سأصححه') },
      ]}
      title={t(
        `این حساب حالا ${held} دارد؛ درست است؟`,
        `This account now holds ${held}. Is that right?`,
        `في هذا الحساب الآن ${held}. هل هذا صحيح؟`,
      )}
    />
  );
}

interface GuessedBalanceCardProps {
  account: HesabBanki;
  /**
   * Returns a promise so that correct can wait for the save to finish.
   */
  onConfirmed: (part: Partial<HesabBanki>) => Promise<unknown>;
}

interface QuestionCardProps {
  icon: IconName;
  title: string;
  /**
   * The key is handed back unchanged through onAnswer and also serves as the React key, so it must
   * be unique among the options.
   */
  options: readonly { key: string; icon: IconName; label: string; highlighted?: boolean }[];
  onAnswer: (key: string) => void;
  /** One of the options is highlighted because the app guessed it. */
  isGuessed?: boolean;
}

/**
 * Knows nothing about accounts: it draws the options and reports the key of the one pressed.
 * Inside the map, icon means the option's own and hides the icon of the card.
 */
function QuestionCard({ icon, title, options, onAnswer, isGuessed }: QuestionCardProps) {
  return (
    <AppCard>
      <div className="flex flex-col gap-10">
        <h2 className="flex items-center gap-10 text-body-large font-extrabold">
          <Icon className="text-primary" name={icon} size={20} />
          {title}
        </h2>
        <div className="flex flex-wrap gap-6">
          {options.map(({ key, icon, label, highlighted }) => (
            <AppButton
              icon={icon}
              key={key}
              label={label}
              onPress={() => onAnswer(key)}
              size="xs"
              variant={highlighted ? 'primary' : 'outline'}
            />
          ))}
        </div>
        {isGuessed && <SuggestedMark />}
      </div>
    </AppCard>
  );
}
