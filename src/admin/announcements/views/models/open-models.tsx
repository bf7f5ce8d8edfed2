// Which language models help to write announcements, how patiently they are asked, and in which voice.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { missingIn, RecordField } from '#admin/common/index.ts';
import { type ModelTest, ModelTests, noKeyTyped, sentKey, useLongRequest, Waiting } from '#admin/editor/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import type { AiProfileStatus } from '#core/model/enums/staff.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { AiProfile } from '#core/model/records/ai-profile.ts';
import { dataOrThrow, errorMessageOf } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard, type AppCardVariant } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { useFormState, useSheetWork } from '#core/ui/messages/form-state.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { freshProfile, resetProfile, saveProfile, testProfile } from '../../store/models.ts';
import { CallOrder } from './call-order.tsx';
import { type ProfileForm, profileFields } from './fields.tsx';

const title: TextTriple = ['هوش مصنوعی اطلاعیه‌ها', 'Announcement AI', 'الذكاء الاصطناعي للإعلانات'];

/**
 * The profile's source is made once for each opening, outside the render callback. Were it made
 * inside, a new render could hand ModelsSheet another source and lose the answer that the first
 * one holds.
 */
export function openModels() {
  const profile = freshProfile();
  return showAppSheet<void>(() => <ModelsSheet source={profile} />);
}

/**
 * Chooses between two sheets. Once the source has a value, the form is shown; until then a plain
 * frame lets AnswerView present the state of the request and offer a retry. A later failure that
 * still leaves a value in the snapshot keeps the form on screen.
 */
function ModelsSheet({ source }: { source: ReturnType<typeof freshProfile> }) {
  const t = useTexts();
  // `renew` is called in two ways here: with 'now' to ask again, and with an object holding a
  // value to put in an answer that is already at hand.
  const [profile, renew] = useAtom(source);
  // After a reset the form begins anew.
  const [resets, setResets] = useState(0);
  const work = useSheetWork();
  const { value } = profile;
  if (value) {
    // The order matters. A refused reset leaves at once, so the form and what was typed into it
    // stay as they are. After a success the new profile is put into the source before `resets` is
    // raised, because the form that then mounts copies whatever profile it is given at that
    // moment.
    const reset = async () => {
      const answer = await resetProfile();
      if (!answer.ok) return showErrorToast(answer.error);
      await renew({ value: answer.value });
      work?.settle();
      // The count is the form's key, so raising it from 0 to 1 mounts a fresh ModelsForm. Without
      // this the new profile would arrive as a prop, but `opened` and the form's fields would
      // still hold the values from before the reset.
      setResets((count) => count + 1);
      showToast({ kind: 'success', title: t('به پیش‌فرض برگشت', 'Back to defaults', 'تمت الإعادة إلى الافتراضي') });
    };
    return <ModelsForm key={resets} onReset={reset} profile={value} />;
  }
  // Reached only without a value, which is why the child of AnswerView draws nothing.
  return (
    <AppSheetFrame title={t(...title)}>
      <AnswerView
        notOfferedText={t('تنظیماتی نیست', 'No settings', 'لا توجد إعدادات')}
        onRetry={() => void renew('now')}
        snapshot={profile}
      >
        {() => null}
      </AnswerView>
    </AppSheetFrame>
  );
}

/**
 * Works with two views of the profile. `opened` is frozen at mount and goes to saveProfile
 * together with the edited form, while the status card, the call order and the reset button follow
 * the live `profile` prop.
 */
function ModelsForm({ profile, onReset }: { profile: AiProfile; onReset: () => Promise<void> }) {
  const t = useTexts();
  // The very object that the person began with, as an edit wants it.
  const [opened] = useState(profile);
  // `key` stands after the spread, so it wins over a field of that name in the profile: the form
  // begins with no key typed. Both saving and testing pass the typed key through sentKey.
  const [form, setForm] = useFormState<ProfileForm>(() => ({ ...opened, key: noKeyTyped }));
  // Merges into the held form, not into the one seen at render, so two changes made before the
  // next render both survive.
  const change = (part: Partial<ProfileForm>) => setForm((held) => ({ ...held, ...part }));
  // Collects the names of the fields that still lack something; a complete form gives an empty
  // list. The same list tells FormSheet what is missing and decides whether the test button can be
  // pressed.
  const missing = profileFields.map((field) => missingIn(field, form)).filter((name) => name !== undefined);
  return (
    <FormSheet
      missing={missing.map((name) => t(...name))}
      onSaved={() =>
        showToast({
          kind: 'success',
          title: t('تنظیمات هوش مصنوعی ذخیره شد', 'AI settings saved', 'تم حفظ إعدادات الذكاء الاصطناعي'),
        })
      }
      save={async (signal) => void dataOrThrow(await saveProfile(opened, form, sentKey(form.key), { signal }))}
      title={t(...title)}
    >
      <StatusCard status={profile.status} />
      {profileFields.map((field, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the fields of a form keep their places
        <RecordField change={change} field={field} key={place} record={form} />
      ))}
      <CallOrder chain={profile.chain} />
      <Test form={form} isReady={missing.length === 0} />
      {profile.customized && (
        <AppButton
          color={readableColorOf('danger')}
          fullWidth
          icon="restart_alt"
          label={t(...resetText)}
          onPress={async () => (await isSureToReset()) && onReset()}
          variant="ghost"
        />
      )}
    </FormSheet>
  );
}

const resetText: TextTriple = ['بازگشت به پیش‌فرض', 'Reset to defaults', 'إعادة إلى الافتراضي'];
/**
 * Uses `tr` because this runs from a press, where a hook such as useTexts may not be called. The
 * caller awaits the answer and resets only when it is truthy.
 */
const isSureToReset = () =>
  showConfirmSheet({
    title: tr('بازگشت به پیش‌فرض؟', 'Reset to defaults?', 'إعادة إلى الافتراضي؟'),
    message: tr(
      'همه‌ی تنظیمات این بخش (از جمله کلید API) پاک می‌شود و دستیار با مدل مقاله‌نویس و راهنمای پیش‌فرض کار می‌کند.',
      'All settings for this section (including the API key) are removed; the assistant uses the article writer’s model and the default guide.',
      'تُحذف كل إعدادات هذا القسم (بما فيها مفتاح API) ويعمل المساعد بنموذج كاتب المقالات والدليل الافتراضي.',
    ),
    confirmLabel: tr(...resetText),
    destructive: true,
  });

interface StatusLook {
  readonly tone: AppCardVariant;
  readonly icon: IconName;
  readonly text: TextTriple;
}

/**
 * Keyed by the status type, so a status added there does not compile until it has a look here.
 */
const looks: Readonly<Record<AiProfileStatus, StatusLook>> = {
  notConfigured: {
    tone: 'warning',
    icon: 'error_outline',
    text: [
      'هیچ مدلی تنظیم نشده؛ فقط قاعده‌های ساده کمک می‌کنند.',
      'No model is configured; only plain rules help.',
      'لم يُضبط أي نموذج؛ تساعد القواعد البسيطة فقط.',
    ],
  },
  disabled: {
    tone: 'warning',
    icon: 'pause',
    text: ['دستیار نگارش خاموش است.', 'The assistant is turned off.', 'المساعد متوقف.'],
  },
  ready: {
    tone: 'success',
    icon: 'auto_awesome',
    text: ['دستیار نگارش آماده است.', 'The assistant is ready.', 'المساعد جاهز.'],
  },
};

/**
 * Shows the status of the profile as it was last received; edits in the form do not change this
 * card.
 */
function StatusCard({ status }: Pick<AiProfile, 'status'>) {
  const t = useTexts();
  const { tone, icon, text } = looks[status];
  return (
    <AppCard padding="flex items-center gap-10 p-12 text-body" raised={false} variant={tone}>
      <Icon className="shrink-0" name={icon} size={20} />
      {t(...text)}
    </AppCard>
  );
}

/** Tries what stands in the form, saved or not. */
function Test({ form, isReady }: { form: ProfileForm; isReady: boolean }) {
  const t = useTexts();
  // `since` is defined while a test runs, and then the button gives way to the waiting row with
  // its cancel action. That also keeps a second test from being started from here meanwhile.
  const { since, value, error, run, cancel } = useLongRequest<readonly ModelTest[]>();
  return (
    <div className="flex flex-col gap-10">
      {since === undefined ? (
        <AppButton
          disabled={!isReady}
          fullWidth
          icon="network_check"
          label={t('تست همه‌ی مدل‌ها', 'Test all models', 'اختبار كل النماذج')}
          onPress={() => void run((options) => testProfile(form, sentKey(form.key), options))}
          variant="outline"
        />
      ) : (
        <Waiting label={t('در حال آزمایش…', 'Testing…', 'جارٍ الاختبار…')} onCancel={cancel} since={since} />
      )}
      {error && <p className="text-caption text-danger">{errorMessageOf(t, error)}</p>}
      {value && <ModelTests tests={value} />}
    </div>
  );
}
