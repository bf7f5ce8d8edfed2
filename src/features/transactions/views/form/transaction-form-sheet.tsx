// The one place where a person records a transaction or changes one.
import { useAtomValue, useSetAtom } from 'jotai';
import { useRef, useState } from 'react';
import { atTimeOf } from '#core/model/day-number.ts';
import { canBeSplit } from '#core/model/dong/transactions.ts';
import { lateEdit } from '#core/model/edits.ts';
import { newId } from '#core/model/ids.ts';
import type { Texts } from '#core/model/language.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { Slot } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import type { AmountTone } from '#core/ui/fields/amount-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { AccountPickerField, bankAccountsProvider } from '#features/accounts/index.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { SplitSection, splitGroupText, splitSaved, tellOfOldShares } from '#features/dong/index.ts';
import { type HeldPhoto, ReceiptsField, usePhotoCount } from '#features/files/index.ts';
import { exchangeOf, homeCurrencyOf, withExchange } from '../../logic/exchange.ts';
import {
  applySuggestion,
  chooseCategory,
  currencyOfForm,
  type FormPart,
  formOfTransaction,
  hasFurtherDetails,
  isUntouchedForm,
  missingParts,
  newTransactionForm,
  switchType,
  type TransactionForm,
  type TransactionPrefill,
} from '../../logic/form.ts';
import { newTransaction, recordOfForm } from '../../logic/record-of-form.ts';
import type { TitleCompletion } from '../../logic/suggest/title-completions.ts';
import { createTransaction, saveTransaction } from '../../store/changes.ts';
import { categoryCorrectionsProvider } from '../../store/corrections.ts';
import { tellGoalImpact } from '../../store/goal-impact.ts';
import { usualAccountsProvider } from '../../store/last-accounts.ts';
import { withLikelyAccountProvider } from '../../store/likely-account.ts';
import { transactionsProvider } from '../../store/lists.ts';
import { usualCurrencyProvider } from '../../store/money.ts';
import { AccountCurrencyOffer } from './account-currency-offer.tsx';
import { AdvancedOptions } from './advanced-options.tsx';
import { BookingLine, useBookingText } from './booking-line.tsx';
import { CategoryBlock } from './category-block.tsx';
import { DeleteTransaction } from './delete-transaction.tsx';
import { ExchangedField } from './exchanged-field.tsx';
import { QuickDateChips } from './quick-date-chips.tsx';
import { RefundLinkChip } from './refund-link-chip.tsx';
import { SanityHintList, useSanityReport } from './sanity-hints.tsx';
import { TitleField } from './title-field.tsx';
import { TypeSwitch } from './type-switch.tsx';
import { useSuggestion } from './use-suggestion.ts';
import { useTourSignals } from './use-tour-signals.ts';
import { useTypicalAmount } from './use-typical-amount.ts';

export interface TransactionFormOptions {
  /** The one to edit; without it the form makes a new one. */
  transaction?: Transaction;
  /** Opens the form with this type. */
  type?: string | null;
  /**
   * Values for a new transaction. They are not used when a transaction to edit is given.
   */
  prefill?: TransactionPrefill;
  /** Runs as soon as the transaction is stored, also when the sheet was closed meanwhile. */
  onSaved?: (transaction: Transaction) => void;
}

/**
 * Functions and not texts, because the language is known only while rendering. They name the parts
 * that missingParts reports as still lacking.
 */
const partNames: Readonly<Record<FormPart, (t: Texts) => string>> = {
  amount: (t) => t(...words.amount),
  category: (t) => t(...words.category),
  account: (t) => t('حساب', 'Account', 'الحساب'),
  destination: (t) => t('حساب مقصد', 'Destination account', 'حساب الوجهة'),
};

/**
 * Keyed by the transaction type. A type that is not listed gives undefined, so the amount field
 * gets no tone.
 */
const amountTones: Readonly<Record<string, AmountTone>> = {
  hazine: 'expense',
  daramad: 'income',
  enteghal: 'transfer',
};

export function TransactionFormSheet({ transaction, type, prefill, onSaved }: TransactionFormOptions) {
  const t = useTexts();
  const categories = useAtomValue(categoriesProvider);
  const accounts = useAtomValue(bankAccountsProvider);
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const transactions = useAtomValue(transactionsProvider);
  const learn = useSetAtom(categoryCorrectionsProvider);
  // Made once per opening. A new transaction thus has its id from the start and keeps it through
  // all renders; the photo count, the refund link and the final record rely on that same id.
  const [base] = useState(() => transaction ?? newTransaction(newId(), prefill));
  // The record as the list holds it now, which may change while the sheet is open. It is undefined
  // for a new transaction and while the list is not there.
  const present = transactions?.find(({ id }) => id === base.id);
  // The same record frozen at the first render. Saving hands both states to lateEdit, so this one
  // must not follow the list.
  const [before] = useState(present);
  // The starting form, also made once. A given type is applied last, so it wins over the type of
  // the prefill or of the edited transaction. Later code compares with it to see what the person
  // changed, so it must stay as it was on opening.
  const [opened] = useState((): TransactionForm => {
    const date = new Date(now());
    const first = transaction
      ? formOfTransaction(transaction, date, homeCurrencyOf(usualCurrencyId))
      : newTransactionForm(date, prefill);
    return type ? switchType(first, type, categories) : first;
  });
  // What is really held for the form. The likely account is not in it: that one is added to form
  // below, for showing and saving.
  const [entered, setForm] = useFormState(opened, isUntouchedForm);
  const [photos, setPhotos] = useFormState<readonly HeldPhoto[]>([]);
  const photoCount = usePhotoCount(base.id, base.rasidCount);
  // Has three states: undefined means no split, null means a split whose group is still to be
  // chosen, and a string is the chosen group. Null is listed among the missing parts below.
  const [chosenGroupId, setGroupId] = useFormState<string | null | undefined>(undefined);
  // Used twice: the title field keeps this field in reach below its offered titles, and picking a
  // title moves the focus here.
  const amountField = useRef<HTMLInputElement>(null);
  const oddities = useSanityReport();
  const isNew = !transaction;
  // It follows what is entered until the person chooses one.
  const withLikelyAccount = useAtomValue(withLikelyAccountProvider);
  const rememberAccount = useSetAtom(usualAccountsProvider);
  // Fields read form, but changes must start from entered or held. Writing form back would turn a
  // proposed account into a chosen one, and it would no longer follow what is entered.
  const form = isNew ? withLikelyAccount(entered) : entered;
  const isTransfer = form.type === 'enteghal';
  const mayBeSplit = canBeSplit({ ...base, transactionType: form.type });
  // The chosen group stays in state when the type changes to one that cannot be split, but does
  // not count. Going back brings it into force again.
  const groupId = mayBeSplit ? chosenGroupId : undefined;
  const currencyId = currencyOfForm(form, accounts, usualCurrencyId);
  // There is an exchange only in some cases. When it is set, the field for the second amount is
  // shown, and saving passes it on with the text typed there.
  const exchange = exchangeOf(form, accounts, { currencyId, usualCurrencyId });
  // Suggestions are applied to a new transaction only; an edited one keeps what it has. They go
  // onto the held form, so that something typed while the suggestion was worked out is not
  // overwritten by an older copy.
  const { suggestion, reportChoice } = useSuggestion({
    form,
    currencyId,
    isNew,
    onSuggested: (found) => isNew && setForm((held) => applySuggestion(held, found, categories)),
  });

  // Merges the part into the form as it is held at that moment, so that two changes in a row do
  // not undo each other.
  const change = (part: Partial<TransactionForm>) => setForm((held) => ({ ...held, ...part }));
  const pickCategory = (categoryId: string) => setForm((held) => chooseCategory(held, categoryId));
  // The date field and the booking line choose a day, and the form's time of day is handed along
  // for it. The quick chips do not come through here, because they bring their own time.
  const changeDay = (day: Date) => change({ date: atTimeOf(form.date, day) });
  const missing = missingParts(form, categories, accounts, transaction);
  // Knows the amount the form opened with as well as the current one. Its isAskedAbove decides
  // whether the hints question the amount, while forField goes to the amount field.
  const typicalAmount = useTypicalAmount(form, currencyId, opened.amountText);
  const summary = useBookingText(form);
  useTourSignals(form);

  // Takes over an earlier title with what went with it. It builds on entered, so a likely account
  // stays a mere proposal.
  const complete = ({ title, categoryId, smallestAmount, largestAmount }: TitleCompletion) => {
    // The category is taken only if it still exists and belongs to the current type; otherwise the
    // one already in the form stays.
    const fits = categories.some((category) => category.id === categoryId && category.type === form.type);
    // An amount is filled in only if it was the same each time and the field is still empty. 5000
    // to 5000 gives 5000, while 5000 to 8000 gives nothing, and 0 to 0 means that no amount is
    // known. The currency is set with it, because the title list computed the amounts in that
    // currency.
    const isFixed = smallestAmount === largestAmount && largestAmount > 0;
    setForm({
      ...(fits ? chooseCategory(entered, categoryId!) : entered),
      title,
      ...(!form.amountText && isFixed && { amountText: String(largestAmount), currencyId }),
    });
    const field = amountField.current!;
    field.focus();
    // Once an amount that is always the same stands there, what is typed takes its place.
    queueMicrotask(() => field.select());
  };

  // Puts the record together in steps: the form laid over base, then the second amount of an
  // exchange, then lateEdit with both states of the stored record. If storing fails, the await
  // throws, so no account is remembered and onSaved is not called.
  const save = async () => {
    const written = withExchange(recordOfForm(form, base, currencyId, categories), form.exchangedText, exchange);
    const record = lateEdit(Transaction, written, before, present);
    // Photos held by the form go along only when a transaction is created. For an existing one the
    // receipts field knows the transaction's id.
    await (isNew ? createTransaction(record, photos) : saveTransaction(record));
    // What was only proposed is no choice.
    if (entered.accountId !== opened.accountId) rememberAccount(record, !isNew);
    // Called here and not in follow, so that it depends on the storing alone and not on what the
    // sheet does afterwards.
    onSaved?.(record);
    return record;
  };
  // Everything that needs a stored record but must not hold up or undo the saving. The choice of
  // category is reported and learned from by comparing the record with the category that was
  // proposed.
  const follow = (record: Transaction) => {
    reportChoice(record.categoryId, form.proposedCategoryId);
    // Must come after the saving, since until then an oddity could still be put right.
    oddities.reportIgnored();
    learn(form.proposedCategoryId, record);
    // This asks the server, and says itself what came of it.
    if (groupId) void splitSaved(record, groupId);
    else if (isNew) void tellGoalImpact(record);
    else void tellOfOldShares(base, record);
    // Only for a first transaction that is not split. The length is compared with 0 strictly:
    // while the list is not there it is undefined, and nothing is celebrated on a mere guess.
    if (isNew && !groupId && transactions?.length === 0) {
      void burstConfetti();
      showToast({
        kind: 'success',
        icon: 'celebration',
        title: t('اولین تراکنشت را ثبت کردی!', 'You recorded your first transaction!', 'سجّلت أول معاملة لك!'),
      });
    }
  };

  // The hints depend on the form: the refund chip is for income only, and the booking line waits
  // until there is an amount. For a transfer the category block and title completion give way to a
  // second account. The further options start open only for an edited transaction that has such
  // details or photos, so that they are not overlooked.
  return (
    <FormSheet
      hints={
        <>
          <SanityHintList
            asksAmount={typicalAmount.isAskedAbove}
            currencyId={currencyId}
            form={form}
            onFixed={setForm}
            ownId={transaction?.id}
            report={oddities}
            source={base.source ?? 'manual'}
          />
          {form.type === 'daramad' && (
            <RefundLinkChip
              currencyId={currencyId}
              form={form}
              onChanged={(refundOfId) => change({ refundOfId })}
              ownId={base.id}
            />
          )}
          {!missing.includes('amount') && (
            <BookingLine
              form={form}
              onAccounts={change}
              onCategory={pickCategory}
              onDay={changeDay}
              suggestion={suggestion}
            />
          )}
        </>
      }
      missing={[...missing.map((part) => partNames[part](t)), groupId === null && splitGroupText(t)]}
      onSaved={follow}
      save={save}
      saveLabel={
        groupId === undefined ? undefined : t('ذخیره‌ی هزینه‌ی دنگ', 'Save split expense', 'حفظ المصروف المشترك')
      }
      steady
      summary={summary}
      title={
        isNew
          ? t('تراکنش جدید', 'New transaction', 'معاملة جديدة')
          : t('ویرایش تراکنش', 'Edit transaction', 'تعديل المعاملة')
      }
      tour="transaction.form"
    >
      {transaction && <Slot name="recordedTransaction" transaction={transaction} />}
      <TourTarget stepKey="transaction.form.type">
        <TypeSwitch onChanged={(next) => setForm((held) => switchType(held, next, categories))} value={form.type} />
      </TourTarget>
      <TourTarget stepKey="transaction.form.description">
        <TitleField
          autofocus={isNew && !opened.title}
          completeFor={isNew && !isTransfer ? form.type : undefined}
          currencyId={currencyId}
          nextField={amountField}
          onChanged={(title) => change({ title })}
          onCompleted={complete}
          value={form.title}
        />
      </TourTarget>
      <TourTarget stepKey="transaction.form.amount">
        <MoneyField
          currencyId={currencyId}
          label={t(...words.amount)}
          // An account that is chosen later must not turn tomans into dollars.
          onChanged={(amountText) => change({ amountText, currencyId })}
          ref={amountField}
          tone={amountTones[form.type]}
          typicalAmount={typicalAmount.forField}
          value={form.amountText}
        />
      </TourTarget>
      {!isTransfer && (
        <CategoryBlock form={form} offersAlternatives={isNew} onPick={pickCategory} suggestion={suggestion} />
      )}
      <TourTarget stepKey="transaction.form.account">
        <AccountPickerField
          label={isTransfer ? t('از حساب', 'From account', 'من حساب') : t(...words.bankAccount)}
          onChanged={(accountId) => change({ accountId })}
          value={form.accountId}
        />
        <AccountCurrencyOffer
          accounts={accounts}
          currencyId={currencyId}
          form={form}
          onChosen={(chosen) => change({ currencyId: chosen })}
        />
      </TourTarget>
      {isTransfer && (
        <AccountPickerField
          // One that was only proposed gives way.
          except={entered.accountId}
          label={t('به حساب', 'To account', 'إلى حساب')}
          onChanged={(destinationAccountId) => change({ destinationAccountId })}
          value={form.destinationAccountId}
        />
      )}
      {exchange && (
        <ExchangedField
          amount={{ text: form.amountText, currencyId }}
          exchange={exchange}
          onChanged={(exchangedText) => change({ exchangedText })}
          value={form.exchangedText}
        />
      )}
      <TourTarget stepKey="transaction.form.date">
        <div>
          <DateField label={t(...words.date)} onChanged={changeDay} value={form.date} />
          <QuickDateChips date={form.date} onDate={(date) => change({ date })} />
        </div>
      </TourTarget>
      <AdvancedOptions
        currencyId={currencyId}
        form={form}
        initiallyExpanded={!isNew && (hasFurtherDetails(opened, usualCurrencyId) || photoCount > 0)}
        onChanged={change}
        receipts={
          <ReceiptsField
            counted={present?.rasidCount ?? 0}
            objectId={transaction?.id}
            onChanged={setPhotos}
            photos={photos}
            subject="transaction"
          />
        }
      >
        {mayBeSplit && <SplitSection onChanged={setGroupId} value={groupId} />}
      </AdvancedOptions>
      {transaction && <DeleteTransaction id={transaction.id} />}
    </FormSheet>
  );
}
