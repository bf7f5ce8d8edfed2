// What a building paid or received, and what each unit bears of it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { splitAmongUnits } from '#core/model/buildings/shares.ts';
import { newId } from '#core/model/ids.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { BuildingTransaction, SplitMethod } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { sumOfCharges } from '../../logic/charges.ts';
import { buildingById, categoriesOf, unitsOf } from '../../store/buildings.ts';
import { savePart } from '../../store/changes.ts';
import { ChargeFields, type ChargeForm } from './charge-fields.tsx';
import { SharePreview } from './share-preview.tsx';
import { newTransactionText } from './texts.ts';

/**
 * Creates or edits a transaction and works out what each unit bears of it. formOf turns the stored
 * record into texts and dates, the fields change that form, and each render derives the amount,
 * the shares and the record to save from it again. Only the form is state, so the preview, the
 * check of the sum and the saved record cannot drift apart. Shares typed by hand are kept as text
 * beside the amount and count only while the split is custom.
 */
interface TransactionForm extends ChargeForm {
  readonly tarikh: Date;
  readonly dueDate: Date | null;
  readonly description: string;
  /** What each unit bears, as it was typed; null until the first look at the shares by hand. */
  readonly typed: Readonly<Record<string, string>> | null;
}

/**
 * An amount that is not above zero becomes an empty field, and a missing date becomes the current
 * time. Stored shares turn into a record from unit id to text; an empty list becomes null, which
 * lets the form fill in equal shares. Whatever needs no conversion passes through in `terms`.
 */
function formOf({ mablagh, tarikh, dueDate, description, units, ...terms }: BuildingTransaction): TransactionForm {
  return {
    ...terms,
    amountText: mablagh > 0 ? amountText(mablagh) : '',
    tarikh: new Date(tarikh ?? now()),
    dueDate: dueDate ? new Date(dueDate) : null,
    description: description ?? '',
    typed:
      units.length > 0 ? Object.fromEntries(units.map((share) => [share.unitId, amountText(share.mablagh)])) : null,
  };
}

interface TransactionFormSheetProps {
  buildingId: string;
  transaction: BuildingTransaction | undefined;
}

export function TransactionFormSheet({ buildingId, transaction }: TransactionFormSheetProps) {
  const t = useTexts();
  // Null while the building is not there or has no default area; used only for the splits that are
  // not by hand.
  const usualArea = useAtomValue(buildingById(buildingId))?.defaultUnitArea ?? null;
  const units = useAtomValue(unitsOf(buildingId)).value ?? [];
  // Undefined when the categories are missing or empty; a new transaction then starts without a
  // category id.
  const [first] = useAtomValue(categoriesOf(buildingId)).value ?? [];
  // The initializer runs once, so a new transaction keeps one id across renders and repeated
  // saves. The preset category is also taken only then: categories that arrive later do not change
  // it.
  const [begun] = useState(() => transaction ?? BuildingTransaction.read({ id: newId(), categoryId: first?.id }));
  const [form, setForm] = useFormState(() => formOf(begun));
  const opId = useAttempt(form);
  // Merges into the form held at that moment, so two changes before the next render do not undo
  // each other.
  const change = (part: Partial<TransactionForm>) => setForm((held) => ({ ...held, ...part }));
  // Renamed because the imported function amountText is still needed below. `terms` collects the
  // fields that go into the record without conversion.
  const { amountText: typedAmount, typed, tarikh, dueDate, description, ...terms } = form;
  const mablagh = readAmount(typedAmount);
  const isByHand = terms.distributionType === 'custom';

  /** Until somebody types a share, those by hand are equal ones. */
  const equalShares = splitAmongUnits(units, 'equal', mablagh, null);
  // While typed is null, the texts follow the amount. The first edit stores the whole set, which
  // then stays as it is. For two units and 1000, both start at 500; changing one to 600 stores 600
  // and 500, and their sum of 1100 is reported as not matching the amount.
  const texts = typed ?? Object.fromEntries([...equalShares].map(([id, share]) => [id, amountText(share)]));
  // By hand, the texts are read back into numbers. Otherwise the amount is split by the chosen
  // method; the cast only tells the compiler what isByHand has already ruled out.
  const shares = isByHand
    ? new Map(Object.entries(texts).map(([id, text]) => [id, readAmount(text)]))
    : splitAmongUnits(units, terms.distributionType as Exclude<SplitMethod, 'custom'>, mablagh, usualArea);
  const byHand = [...shares].map(([unitId, share]) => ({ unitId, mablagh: share }));

  // Order matters: begun supplies what the form does not hold, such as the id, then the edited
  // terms and the converted values replace the rest. Shares are sent only for a custom split,
  // without those of zero; for other methods the list is empty. A blank description becomes null.
  const entered: BuildingTransaction = {
    ...begun,
    ...terms,
    mablagh,
    tarikh: tarikh.toISOString(),
    dueDate: dueDate?.toISOString() ?? null,
    description: description.trim() || null,
    units: isByHand ? byHand.filter((share) => share.mablagh > 0) : [],
  };
  // The sum is checked only once there is an amount, so an empty form asks for the amount alone.
  // The preview gets a typing handler only for a custom split. The transaction as it was opened
  // goes along with the save, undefined for a new one.
  return (
    <FormSheet
      needsServer
      missing={[
        mablagh <= 0 && t(...words.amount),
        isByHand &&
          mablagh > 0 &&
          sumOfCharges(byHand) !== mablagh &&
          t('سهم‌هایی برابر مبلغ', 'Shares that make up the amount', 'حصص تساوي المبلغ'),
      ]}
      save={(signal) => savePart('transaction', buildingId, entered, { opId, signal }, transaction)}
      title={transaction ? t('ویرایش تراکنش', 'Edit transaction', 'تعديل المعاملة') : newTransactionText(t)}
    >
      <ChargeFields buildingId={buildingId} form={form} methods={SplitMethod} onChanged={change} />
      {mablagh > 0 && units.length > 0 && (
        <SharePreview
          onTyped={isByHand ? (unitId, text) => change({ typed: { ...texts, [unitId]: text } }) : undefined}
          shares={shares}
          texts={texts}
          total={mablagh}
          units={units}
        />
      )}
      <DateField label={t(...words.date)} onChanged={(next) => change({ tarikh: next })} required value={tarikh} />
      <DateField
        label={t('سررسید پرداخت (اختیاری)', 'Payment due date (optional)', 'تاريخ استحقاق الدفع (اختياري)')}
        onChanged={(next) => change({ dueDate: next })}
        onClear={() => change({ dueDate: null })}
        value={dueDate}
      />
      <AppTextField
        label={t('توضیح (اختیاری)', 'Description (optional)', 'الوصف (اختياري)')}
        onChanged={(next) => change({ description: next })}
        value={description}
      />
    </FormSheet>
  );
}
