/*
 * Describes claims for the list page: where they are read from, who may see them, and how one
 * becomes a row. The states map gives each value of vaziat its name and colour; the rows use it
 * for their chip and the screen for the labels of its filter. The path and table are those of the
 * claims store, so the list and the approve and reject calls speak of the same records.
 */
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { RewardClaim } from '#core/model/records/reward-claim.ts';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';
import type { StaffRecords } from '../../../common/index.ts';
import { path, table } from '../../store/claims.ts';
import { Coins } from '../coins.tsx';

interface State {
  readonly name: TextTriple;
  readonly variant: AppBadgeVariant;
}

/**
 * The keys are the values that vaziat has on the server, and the screen sends taeed and rad back
 * as the filter's query. Renaming a key therefore breaks more than a label.
 */
export const states = {
  darkhast: { name: ['در انتظار', 'Pending', 'قيد الانتظار'], variant: 'warning' },
  taeed: { name: ['تأییدشده', 'Approved', 'مقبول'], variant: 'success' },
  rad: { name: ['ردشده', 'Rejected', 'مرفوض'], variant: 'danger' },
} as const satisfies Record<string, State>;

/**
 * 'none' has no entry of its own and is shown as pending. Every other value is looked up directly,
 * so a value added to the record needs an entry above.
 */
export const stateOf = ({ vaziat }: RewardClaim): State => (vaziat === 'none' ? states.darkhast : states[vaziat]);

export const claims: StaffRecords<RewardClaim> = {
  path,
  right: { read: 'padash_darkhast_menu', write: 'padash_darkhast_taeed' },
  table,
  record: RewardClaim,
  // Someone without a name is titled by the mobile number, and detail is then empty so that the
  // number doesn't stand there twice. The reward is kept in rials while Coins takes coins: 50,000
  // rials are passed as 5,000, which Coins multiplies by 10 again for the wallet's formatter.
  row(claim, t, language) {
    const { user, tarif, madrak, dore, createdAt } = claim;
    const { name, variant } = stateOf(claim);
    // A claim with a dore is for a monthly reward and names that period; an empty one means a
    // reward given once. Its digits are localized further down, where the line is joined.
    const period = dore ? t(`ماهانه ${dore}`, `Monthly ${dore}`, `شهري ${dore}`) : t('یک‌بار', 'Once', 'مرة واحدة');
    return {
      face: { view: <PersonAvatar name={user.name || '?'} radius={18} /> },
      title: user.name || localizedDigits(user.mobile, language),
      detail: user.name && <bdi dir="ltr">{localizedDigits(user.mobile, language)}</bdi>,
      chips: [{ label: t(...name), variant }],
      below: (
        <div className="flex flex-col gap-6 border-t border-divider pt-8">
          <p className="flex flex-wrap justify-between gap-x-12 text-body font-bold">
            <bdi>{tarif.title}</bdi> <Coins coins={tarif.rials / 10} />
          </p>
          {madrak && (
            <p className="line-clamp-4 text-body text-text-secondary" dir="auto">
              {madrak}
            </p>
          )}
          <p className="text-caption text-text-muted">
            {[localizedDigits(period, language), createdAt && formatJalaliDateLong(createdAt, language)]
              .filter(Boolean)
              .join(' · ')}
          </p>
        </div>
      ),
    };
  },
  empty: {
    icon: 'rule_folder',
    title: ['درخواستی در این وضعیت نیست', 'No claims in this state', 'لا توجد طلبات بهذه الحالة'],
    message: [
      'درخواست‌های تازه خودشان اینجا می‌آیند.',
      'New claims appear here by themselves.',
      'تظهر الطلبات الجديدة هنا من تلقاء نفسها.',
    ],
  },
  deleting: { done: ['حذف شد', 'Deleted', 'حُذف'], isOffered: () => false },
};
