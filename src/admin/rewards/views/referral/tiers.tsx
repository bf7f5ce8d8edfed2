/*
 * Describes the milestone tiers for the section that lists, adds, edits and deletes them. A tier
 * pairs a number of confirmed invites with a bonus in coins; its title is optional, so the row
 * makes one up from the number when needed. The referral screen shows these tiers and names their
 * table when it is refreshed.
 */
import { ReferralTier } from '#core/model/records/referral-rules.ts';
import type { EditedRecords } from '../../../common/index.ts';
import { Coins } from '../coins.tsx';

const right = { read: 'moaref_tanzimat', write: 'moaref_tanzimat' };

/** Bonuses for a number of friends. */
export const tiers: EditedRecords<ReferralTier> = {
  path: 'admin/moaref/pelekan',
  right,
  table: 'moaref-pelekan',
  record: ReferralTier,
  editsByPost: true,
  // A title of nothing but spaces counts as none: with tedad 10 the row reads 'Tier at 10
  // invites'. A real title is shown as it was typed, since trimming serves only the test. padash
  // is in coins already and goes to Coins undivided, unlike the rials of a claim.
  row: ({ onvan, tedad, padash, faal }, t) => ({
    face: 'emoji_events',
    title: onvan.trim() ? onvan : t(`پله‌ی ${tedad} دعوت`, `Tier at ${tedad} invites`, `مرحلة ${tedad} دعوات`),
    detail: (
      <>
        {t(`در ${tedad} دعوت`, `at ${tedad} invites`, `عند ${tedad} دعوات`)} · <Coins coins={padash} />
      </>
    ),
    chips: faal ? [] : [{ label: t('غیرفعال', 'Inactive', 'غير مفعّل') }],
    isFaded: !faal,
  }),
  empty: {
    icon: 'emoji_events',
    title: ['هنوز پله‌ای تعریف نشده', 'No tier defined yet', 'لم تُعرَّف مرحلة بعد'],
    message: ['', '', ''],
  },
  deleting: {
    done: ['پله حذف شد', 'Tier deleted', 'حُذفت المرحلة'],
    question: [
      'جایزه‌های پرداخت‌شده سر جایشان می‌مانند؛ فقط دیگر به کسی داده نمی‌شود.',
      'Bonuses already paid are untouched; it just isn’t given to anyone new.',
      'تبقى المكافآت المدفوعة كما هي؛ لكنها لن تُمنح لأحد بعد الآن.',
    ],
  },
  form: {
    new: ['پله‌ی جدید', 'New tier', 'مرحلة جديدة'],
    edit: ['ویرایش پله', 'Edit tier', 'تعديل المرحلة'],
    fields: [
      {
        kind: 'number',
        name: 'tedad',
        label: ['دعوت‌های تأییدشده', 'Confirmed invites', 'الدعوات المؤكدة'],
        required: true,
        // 0 and negative numbers are turned down with a message, 1 is the first to pass; undefined
        // means that there is no problem.
        problem: (count) => (count < 1 ? ['دست‌کم ۱ دعوت', 'At least 1 invite', 'دعوة واحدة على الأقل'] : undefined),
      },
      {
        kind: 'amount',
        name: 'padash',
        label: ['جایزه', 'Bonus', 'المكافأة'],
        required: true,
        help: [
          'یک‌بار پرداخت می‌شود. تغییرش به کسی که گرفته کاری ندارد.',
          'Paid once. Changing it changes nothing for whoever already got it.',
          'تُدفع مرة واحدة. تغييرها لا يغيّر شيئًا لمن حصل عليها.',
        ],
      },
      { kind: 'text', name: 'onvan', label: ['عنوان (اختیاری)', 'Title (optional)', 'العنوان (اختياري)'] },
      { kind: 'switch', name: 'faal', label: ['فعال', 'Active', 'نشط'] },
    ],
  },
};
