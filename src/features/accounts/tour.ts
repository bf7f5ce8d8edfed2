// The tour of a new account. Every household begins with a cash account, so the form is shown to all.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TourBuilder } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { begin, field, required, save, saved } from '#features/tour/index.ts';

export const accountsTour: TourBuilder = async ({ isFormOpen = false }) => {
  if (!appStore().get(permissionSetProvider).allows('hesab_banki_create')) return;
  return { route: '/app/home', isSection: true, steps: steps().slice(isFormOpen ? 1 : 0) };
};

const steps = () => [
  begin('hesab.fab', 'hesab.cta.create'),
  required(
    'hesab.form.name',
    'title',
    ['نام حساب', 'Account name', 'اسم الحساب'],
    ['نامی که خودت بشناسی.', 'A name that you recognise.', 'اسم تعرفه أنت.'],
  ),
  field(
    'hesab.form.card',
    'credit_card',
    ['شماره کارت', 'Card number', 'رقم البطاقة'],
    ['اختیاری است؛ بانک را خودش پیدا می‌کند.', 'Optional; it tells the bank by itself.', 'اختياري؛ يحدد البنك تلقائيًا.'],
  ),
  field(
    'hesab.form.balance',
    'payments',
    ['موجودی امروز', 'Today’s balance', 'رصيد اليوم'],
    ['آنچه الان در این حساب داری.', 'What is in this account right now.', 'ما يوجد في هذا الحساب الآن.'],
  ),
  save('hesab.form'),
  saved(),
];
