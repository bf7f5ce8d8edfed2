// The form in which a purchase is written down: a first one, a further one, or a change to one.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { type Holding, partText } from '#core/model/assets/holdings.ts';
import { dust, unitLabel } from '#core/model/assets/quantity.ts';
import { newId } from '#core/model/ids.ts';
import { readAmount } from '#core/model/money.ts';
import type { DaraeiKarbari } from '#core/model/records/daraei.ts';
import { words } from '#core/model/words.ts';
import { holdingProvider } from '#core/money/assets.ts';
import type { TourNames } from '#core/navigation/tour-keys.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { setTourFieldFilled, TourTarget } from '#core/ui/pages/tour-target.tsx';
import { lacksAccount } from '#features/transactions/index.ts';
import { type DealForm, formOfPurchase, newDealForm } from '../../logic/deal-form.ts';
import { savePurchase } from '../../store/deals.ts';
import { SettledTypeField, TypeField } from '../types/type-fields.tsx';
import { DealAccount, DealAmountField, DealCurrencyField, DealNoteField } from './deal-fields.tsx';
import { useJudged } from './use-judged.ts';

/**
 * Takes in a first purchase, a further one, or a change to an existing one, depending on the
 * options. What is typed lives in one DealForm; each render passes it through useJudged, and the
 * fields as well as savePurchase work from that result. The missing list names what still has to
 * be filled in or put right. When editing, the purchase is also compared with the holding, which
 * yields the smallest quantity that may be entered and a note on what has been sold.
 */
export interface PurchaseFormOptions {
  /** The one to edit; without it the form makes a new one. */
  purchase?: DaraeiKarbari | undefined;
  /** Settles what is bought. */
  typeId?: string;
}

export function PurchaseFormSheet({ purchase, typeId }: PurchaseFormOptions) {
  const t = useTexts();
  const language = useLanguage();
  // The initializer runs once, so a new purchase keeps one id through all renders and repeated
  // saves name the same record.
  const [id] = useState(() => purchase?.id ?? newId());
  const [form, setForm] = useFormState(() =>
    purchase ? formOfPurchase(purchase) : newDealForm(new Date(now()), typeId ?? null),
  );
  // Merges into the form as held at that moment, not as it was at this render, so two parts
  // changed before the next render both survive.
  const change = (part: Partial<DealForm>) => setForm((held) => ({ ...held, ...part }));
  const judged = useJudged(form, 'hazine');
  // Hooks must run on every render, so the lookup is made even before a type is chosen, with an
  // empty id.
  const holding = useAtomValue(holdingProvider(form.typeId ?? ''));
  // A given typeId is enough for this to be truthy, even if nothing of the type is held. Without
  // it, the form turns into a further purchase once a type with a quantity in hand is picked. Only
  // its truthiness counts, as it may be a string or a number.
  const isFurther = !purchase && (typeId || holding?.quantity);
  // What nobody paid for can still be counted anew.
  const needsAmount = !purchase || readAmount(purchase.mablaghKharid) > 0;
  const soldNote = useSoldNote(purchase, holding);
  // What was sold beyond what was bought would be taken from the next purchase.
  const least = purchase && holding ? Math.max(readAmount(purchase.meghdar) - holding.quantity, 0) : 0;
  // The quantity may shrink by no more than is still held of the type. With 10 bought here and 4
  // held, least is 6, so 5 is refused and 6 passes. Other purchases help to cover the sales: with
  // 10 here, 5 elsewhere and 8 sold, 7 are held and least is 3. The dust margin keeps rounding
  // from refusing the exact limit, and an empty field is not called too little, though it still
  // counts as missing.
  const isTooLittle = form.quantity !== '' && readAmount(form.quantity) < least - dust;
  // Also used in the missing list, so that the field is named there just as its label reads; the
  // same goes for the total below.
  const quantity = t('مقدار', 'Amount', 'المقدار');
  const whole = t('مبلغ کل', 'Total amount', 'المبلغ الإجمالي');

  return (
    <FormSheet
      missing={[
        !form.typeId && t('نوع دارایی', 'Asset type', 'نوع الأصل'),
        (!(readAmount(form.quantity) > 0) || isTooLittle) && quantity,
        needsAmount && !(readAmount(judged.amounts.whole) > 0) && whole,
        lacksAccount(judged.form.booking) && t(...words.bankAccount),
      ]}
      save={() => savePurchase(judged, id, purchase)}
      title={
        purchase
          ? t('ویرایش دارایی', 'Edit asset', 'تعديل الأصل')
          : isFurther
            ? t('خرید بیشتر', 'Buy more', 'شراء المزيد')
            : t('دارایی جدید', 'New asset', 'أصل جديد')
      }
      tour="daraei.form"
    >
      {typeId ? (
        <SettledTypeField typeId={typeId} />
      ) : (
        <TypeField onChanged={(picked) => change({ typeId: picked })} value={form.typeId} />
      )}
      <Field name="meghdar">
        <AmountField
          decimal
          label={quantity}
          note={
            isTooLittle && holding
              ? t(
                  `بیشتر از این فروخته شده است. دست‌کم ${partText(least, holding, language)} بنویس، یا اول فروش‌ها را درست کن.`,
                  `More than that was sold. Enter at least ${partText(least, holding, language)}, or correct the sales first.`,
                  `بيع أكثر من ذلك. أدخل ${partText(least, holding, language)} على الأقل، أو صحّح المبيعات أولًا.`,
                )
              : soldNote
          }
          onChanged={(text) => {
            // The tour has a required step under this same key. Clearing the field reports false
            // again, so the two stay in step.
            setTourFieldFilled('daraei.form.meghdar', text !== '');
            change({ quantity: text });
          }}
          required
          unit={judged.type && unitLabel(judged.type.unit, language)}
          value={form.quantity}
        />
      </Field>
      {isFurther && holding && form.quantity && <Growth added={readAmount(form.quantity)} holding={holding} />}
      <Field name="price">
        <div className="flex flex-col gap-14">
          <DealAmountField
            change={change}
            judged={judged}
            label={t('مبلغ هر واحد', 'Unit amount', 'مبلغ الوحدة')}
            note={t(
              'قیمت هر واحد؛ مبلغ کل خودش حساب می‌شود',
              'Price per unit; the total is worked out for you',
              'سعر الوحدة؛ يُحسب الإجمالي تلقائيًا',
            )}
            of="unit"
          />
          <DealAmountField
            change={change}
            judged={judged}
            label={whole}
            note={t(
              'یا این را بنویس؛ مبلغ هر واحد خودش حساب می‌شود',
              'Or type this instead; the unit amount is worked out for you',
              'أو اكتب هذا؛ يُحسب مبلغ الوحدة تلقائيًا',
            )}
            of="whole"
            required={needsAmount}
          />
        </div>
      </Field>
      <Field name="currency">
        <DealCurrencyField change={change} judged={judged} />
      </Field>
      <Field name="date">
        <DateField
          hint={t(...words.noDate)}
          label={t('تاریخ خرید', 'Purchase date', 'تاريخ الشراء')}
          onChanged={(date) => change({ date })}
          value={form.date}
        />
      </Field>
      {!purchase && (
        <Field name="account">
          <DealAccount change={change} judged={judged} type="hazine" />
        </Field>
      )}
      <Field name="description">
        <DealNoteField change={change} judged={judged} />
      </Field>
    </FormSheet>
  );
}

/**
 * Puts the prefix before the name, so price becomes daraei.form.price, the key under which the
 * tour describes that field. TourNames ties the names to the known keys.
 */
const Field = ({ name, children }: { name: TourNames<'daraei.form'>; children: ReactNode }) => (
  <TourTarget stepKey={`daraei.form.${name}`}>{children}</TourTarget>
);

/** Everywhere else stands what is left: whoever saw that and corrects the purchase to it would lose what was sold. */
function useSoldNote(purchase: DaraeiKarbari | undefined, holding: Holding | undefined): string | undefined {
  const t = useTexts();
  const language = useLanguage();
  // Stands after the hooks, which have to be called in the same order on every render. A new
  // purchase gets no note.
  if (!purchase || !holding) return;
  // A purchase without a lot has nothing left: with 10 bought and a lot of 4, 6 were sold, and
  // with no lot all 10 were.
  const left = holding.lots.find((lot) => lot.purchase.id === purchase.id)?.quantity ?? 0;
  const sold = readAmount(purchase.meghdar) - left;
  // A difference smaller than dust is a leftover of rounding, not a sale.
  if (sold < dust) return;
  const [soldText, leftText] = [sold, left].map((quantity) => partText(quantity, holding, language));
  return t(
    `همه‌ی آنچه خریدی؛ ${soldText} از آن فروخته شده و ${leftText} مانده است.`,
    `All that you bought; ${soldText} of it was sold and ${leftText} is left.`,
    `كل ما اشتريته؛ بيع منه ${soldText} وبقي ${leftText}.`,
  );
}

/**
 * Previews what the typed quantity does to the holding: with 3 held and 2 typed it reads 3 becomes
 * 5. It changes nothing, and the sheet shows it only for a further purchase with a holding and a
 * filled quantity.
 */
function Growth({ holding, added }: { holding: Holding; added: number }) {
  const t = useTexts();
  const language = useLanguage();
  const [before, after] = [holding.quantity, holding.quantity + added].map((quantity) =>
    partText(quantity, holding, language),
  );
  return (
    <p className="flex items-center gap-8 text-caption text-text-muted">
      <Icon name="merge_type" size={16} />
      {t(
        `به موجودیِ قبلی اضافه می‌شود: ${before} ← ${after}`,
        `Added to your existing holding: ${before} becomes ${after}`,
        `يُضاف إلى رصيدك الحالي: ${before} ← ${after}`,
      )}
    </p>
  );
}
