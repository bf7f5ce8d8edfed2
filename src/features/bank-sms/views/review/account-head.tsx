// One account among the messages: choosing them all, and what they say of its balance.
import { useAtomValue } from 'jotai';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import type { BankMessage } from '../../logic/message.ts';
import { openingBalanceOf, type StatedBalance } from '../../logic/review.ts';
import { accountText } from '../texts.ts';
import type { Review, Ticks } from './review-state.ts';
import { TickBox } from './tick-box.tsx';

/**
 * Shows one account within a review of bank messages: a head that selects its messages together,
 * and switches for the balances those messages state. Both parts count what is selected through
 * the same review, so they agree with the list. The balance switches keep their state apart from
 * it, by account id, which is why a balance can be set while no message is selected. Nothing is
 * recorded here; the components change the review and the ticks they are given, and the caller
 * acts on them.
 */
export interface AccountHeadProps {
  accountId: string;
  /** Those in the list. */
  messages: readonly BankMessage[];
  /**
   * Holds the selection for the whole review, so selecting is done with the messages of this
   * account alone.
   */
  review: Review;
}

/**
 * An account that is not found and one with an empty name both get the general word for an
 * account.
 */
const useAccountName = (accountId: string) => {
  const t = useTexts();
  return useAtomValue(bankAccountsByIdProvider).get(accountId)?.name || accountText(t);
};

/**
 * The box passes its new state on for the whole list at once, so one press selects or clears the
 * messages of this account and leaves those of others alone.
 */
export function AccountHead({ accountId, messages, review }: AccountHeadProps) {
  const t = useTexts();
  const name = useAccountName(accountId);
  const selectedCount = messages.filter(review.isSelected).length;
  // With 2 of 3 selected the box is not ticked; with 3 of 3 it is. An empty list would count as
  // ticked, since 0 equals 0.
  const isAll = selectedCount === messages.length;
  return (
    <header className="flex items-center gap-14 ps-4 pt-8 pb-12">
      <TickBox isTicked={isAll} label={name} onChanged={(isSelected) => review.select(messages, isSelected)} />
      <h2 className="whole-words text-title-medium">{name}</h2>
      <span className="text-caption text-text-muted">
        {t(
          `${selectedCount} از ${messages.length}`,
          `${selectedCount} of ${messages.length}`,
          `${selectedCount} من ${messages.length}`,
        )}
      </span>
    </header>
  );
}

/**
 * The messages are those that can be selected in the list, while the counted ones are used for
 * working out the opening balance.
 */
export interface AccountBalancesProps extends AccountHeadProps {
  /** With those that stand in transfers: the balances follow from all. */
  counted: readonly BankMessage[];
  /**
   * Both hold account ids: one for taking over the opening balance, the other for the latest. An
   * account can be in either, both or neither.
   */
  opening: Ticks;
  latest: Ticks;
  /** Without it the present balance is no matter here. */
  latestBalance: StatedBalance | undefined;
}

/** What the messages say of the balance of the account, to be taken over or not. */
export function AccountBalances(props: AccountBalancesProps) {
  const { accountId, messages, counted, review, opening, latest, latestBalance } = props;
  const t = useTexts();
  const language = useLanguage();
  const money = usePlainMoney();
  const name = useAccountName(accountId);
  // Needed for the note at the end, which appears when the balance will be set although 0 messages
  // are selected.
  const selectedCount = messages.filter(review.isSelected).length;
  // Transfers move the balance as well, so leaving them out by using the listed messages would
  // give a wrong starting amount.
  const openingBalance = openingBalanceOf(counted);
  // A tick alone is not enough: without a stated balance there is nothing to set, and the note
  // below must not announce it.
  const setsBalance = latestBalance !== undefined && latest.has(accountId);
  // What happened after that day still counts.
  const latestText =
    latestBalance &&
    `${money.own(latestBalance.amount, latestBalance.currencyId)} (${formatJalaliDateLong(latestBalance.at, language)})`;
  // Stays undefined without an opening balance, and so does the day; both are used only inside the
  // block that checks for it.
  const openingText = openingBalance && money.own(openingBalance.amount, openingBalance.currencyId);
  const firstDay = openingBalance && formatJalaliDateLong(openingBalance.at, language);
  // Stands below the hooks, because React needs them called in the same order on every render. One
  // of the two balances is enough for the section to show.
  if (!latestBalance && !openingBalance) return null;
  return (
    <section className="flex flex-col gap-6">
      <h3 className="text-body font-bold">{name}</h3>
      {latestBalance && (
        <SwitchRow
          onChanged={() => latest.flip([accountId])}
          subtitle={t(
            `موجودیِ این حساب پس از ثبت، روی ${latestText} تنظیم می‌شود.`,
            `This account’s balance will be set to ${latestText} after recording.`,
            `سيتم ضبط رصيد هذا الحساب على ${latestText} بعد التسجيل.`,
          )}
          title={t(
            'موجودی حساب برابرِ مانده‌ی آخرین پیامک شود',
            'Set account balance to the latest SMS’s balance',
            'ضبط رصيد الحساب على رصيد آخر رسالة',
          )}
          value={setsBalance}
        />
      )}
      {openingBalance && (
        <div id={`sms-review-opening-${accountId}`}>
          <SwitchRow
            onChanged={() => opening.flip([accountId])}
            subtitle={t(
              `موجودیِ حساب پیش از اولین پیامک (${firstDay})؛ روشنش کنی، موجودیِ اولیه‌ی حساب می‌شه.`,
              `The balance before the first SMS (${firstDay}); turn on to use it as the account’s opening balance.`,
              `الرصيد قبل أول رسالة (${firstDay})؛ فعّله ليصبح الرصيد الافتتاحي للحساب.`,
            )}
            title={t(
              `موجودیِ اولِ دوره: ${openingText}`,
              `Opening balance: ${openingText}`,
              `رصيد بداية الفترة: ${openingText}`,
            )}
            value={opening.has(accountId)}
          />
        </div>
      )}
      {setsBalance && selectedCount === 0 && (
        <p className="rounded-12 bg-info-soft p-10 text-caption">
          {t(
            'هیچ پیامکی از این حساب برای ثبت انتخاب نشده؛ با این‌حال موجودی حساب تنظیم خواهد شد.',
            'No SMS from this account is selected to record; the account balance will still be set.',
            'لم يتم تحديد أي رسالة من هذا الحساب للتسجيل؛ سيتم ضبط رصيد الحساب رغم ذلك.',
          )}
        </p>
      )}
    </section>
  );
}
