// How the person earns their money. Advice depends on it: who never knows what the next month brings needs more put by.
import { insightsProvider } from '#core/live/insights.ts';
import { FinancialProfileKind } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { accepted, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';

/**
 * 'auto' is not a kind of profile but the wish to have it guessed, so it exists just as a choice
 * in the sheet and in what is posted.
 */
type Choice = FinancialProfileKind | 'auto';

/**
 * 'unknown' is left out since nobody can choose it. The sheet lists the entries in the order in
 * which they stand here, so moving one moves its option. FinancialProfileName takes its words from
 * the same table.
 */
export const profileLooks: Readonly<
  Record<Exclude<Choice, 'unknown'>, readonly [IconName, label: TextTriple, about: TextTriple]>
> = {
  auto: [
    'auto_awesome',
    ['تشخیصِ خودکار', 'Auto-detect', 'اكتشاف تلقائي'],
    ['از رفتارِ مالی‌ات حدس زده می‌شود', 'Guessed from your financial behaviour', 'يُخمَّن من سلوكك المالي'],
  ],
  fixed: [
    'badge',
    ['حقوق‌بگیرِ ثابت', 'Fixed salary', 'راتب ثابت'],
    [
      'درآمدِ ماهانه‌ی منظم با روزِ حقوقِ معلوم',
      'Steady monthly income with a known payday',
      'دخل شهري منتظم بيوم راتب معروف',
    ],
  ],
  freelance: [
    'laptop',
    ['فریلنسر یا کسبِ آزاد', 'Freelancer', 'عمل حر'],
    [
      'درآمدِ نامنظم؛ صندوقِ اضطراریِ ۶ ماهه به‌جای ۳ ماهه',
      'Irregular income: a 6-month emergency fund instead of 3',
      'دخل غير منتظم: صندوق طوارئ لستة أشهر بدل ثلاثة',
    ],
  ],
  student: [
    'school',
    ['دانشجو', 'Student', 'طالب'],
    ['درآمدِ کم یا فصلی', 'Low or seasonal income', 'دخل قليل أو موسمي'],
  ],
  family: [
    'family_restroom',
    ['سرپرستِ خانوار', 'Household head', 'رب أسرة'],
    ['خانواده‌ای با این درآمد زندگی می‌کند', 'A family lives on this income', 'تعيش عائلة من هذا الدخل'],
  ],
  retired: ['beach_access', ['بازنشسته', 'Retired', 'متقاعد'], ['مستمریِ منظم', 'A steady pension', 'معاش ثابت']],
};

/**
 * Posts first and changes the local report after the server has accepted, so a failed request
 * leaves nothing to undo.
 */
export async function showProfileSheet() {
  const store = appStore();
  const profile = store.get(insightsProvider).value?.report?.profile;
  // A kind that was merely guessed is marked as 'auto': with 'student' and fromUser false, the
  // sheet marks automatic detection and not student.
  const present: Choice = profile?.fromUser ? profile.kind : 'auto';
  const chosen = await showActionSheet({
    title: tr('پروفایل مالی من', 'My financial profile', 'ملفي المالي'),
    options: Object.entries(profileLooks).map(([key, [icon, label, about]]) => ({
      key,
      icon,
      label: tr(...label),
      subtitle: tr(...about),
    })),
    present,
  });
  // Closing the sheet without a choice changes nothing and sends nothing.
  if (!chosen) return;
  const answer = await post(accepted, '/insights/profile', { kind: chosen });
  if (!answer.ok) {
    showToast({
      kind: 'danger',
      title: tr('پروفایلِ مالی ذخیره نشد', 'Couldn’t save the financial profile', 'تعذّر حفظ الملف المالي'),
    });
    // Leaves the report as it was, so the old profile goes on being shown.
    return;
  }
  showToast({
    kind: 'success',
    title: tr('پروفایلِ مالی ذخیره شد', 'Financial profile saved', 'تم حفظ الملف المالي'),
  });
  // Narrows the key to a real kind. For 'auto' this finds nothing, so no kind is made up here and
  // the report keeps the old one for now.
  const kind = FinancialProfileKind.find((known) => known === chosen);
  // Read again instead of reusing the profile from above, because the report may have changed
  // while the sheet was open or the request was under way.
  const { value } = store.get(insightsProvider);
  if (kind && value?.report) {
    // A copy with the new profile, marked as the user's own, so that the name and the sheet agree
    // with the choice right away.
    const report = { ...value.report, profile: { kind, fromUser: true } };
    await store.set(insightsProvider, { value: { ...value, report } });
  }
  // Done for 'auto' as well, where no local change was made. It comes last, after the local report
  // has been set.
  await store.set(insightsProvider, 'now');
}
