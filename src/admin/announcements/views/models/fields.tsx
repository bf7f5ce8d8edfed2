// The settings of the models as rows of a table.
import { type FormField, missingIn, type OwnFieldProps, RecordField } from '#admin/common/index.ts';
import { asWritten, KeyField, ModelList, ModelNote, type TypedKey } from '#admin/editor/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { type AiProfile, longestGuide, mostFallbacks } from '#core/model/records/ai-profile.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';

/**
 * The typed key travels beside the profile, which itself only tells whether a key is stored, a
 * hint of it and whether one can be saved.
 */
export type ProfileForm = AiProfile & { readonly key: TypedKey };
type FieldProps = OwnFieldProps<ProfileForm>;

const isCustom = ({ endpointMode }: ProfileForm) => endpointMode === 'custom';
const addressText: TextTriple = [
  'نشانی سرویس (سازگار با OpenAI)',
  'Endpoint URL (OpenAI-compatible)',
  'عنوان الخدمة (متوافق مع OpenAI)',
];
const modelText: TextTriple = ['شناسه‌ی مدل', 'Model ID', 'معرّف النموذج'];
const isAddress = (text: string) => /^https?:\/\/\S+$/.test(text.trim());

/**
 * The order of the entries is the order of the form. 'inherit' and 'custom' each bring their own
 * rows through when, and the two conditions are exact opposites, so one of Inherited and Service
 * applies at a time. The views can be named before they are written because function declarations
 * are hoisted; patience is a constant further down, which works only because it is called later,
 * inside a function.
 */
export const profileFields: readonly FormField<ProfileForm>[] = [
  {
    kind: 'switch',
    name: 'enabled',
    label: ['دستیار نگارش روشن باشد', 'Assistant enabled', 'المساعد مفعَّل'],
    help: [
      'خاموش‌کردن فقط دستیار را پنهان می‌کند؛ ویرایشگر کامل کار می‌کند.',
      'Turning it off only hides the assistant; the editor keeps working.',
      'الإيقاف يخفي المساعد فقط؛ ويبقى المحرر يعمل.',
    ],
  },
  {
    kind: 'choice',
    name: 'endpointMode',
    label: ['مدل', 'Model', 'النموذج'],
    options: {
      inherit: ['مدل مقاله‌نویس', 'Article writer’s model', 'نموذج كاتب المقالات'],
      custom: ['مدل اختصاصی', 'Custom model', 'نموذج مخصص'],
    },
  },
  { kind: 'own', View: Inherited, when: (form) => !isCustom(form) },
  {
    kind: 'own',
    View: Service,
    when: isCustom,
    // Gives the label of the first thing missing, address before model, or undefined when both are
    // there. A bad address with an empty model names the address; a good address with a model of
    // blanks names the model.
    missing: ({ baseUrl, model }) => (!isAddress(baseUrl) ? addressText : model.trim() ? undefined : modelText),
  },
  {
    kind: 'switch',
    name: 'inheritFallback',
    when: isCustom,
    label: [
      'اگر مدل اختصاصی جواب نداد، از مدل مقاله‌نویس کمک بگیر',
      'Fall back to the article writer’s model',
      'الرجوع إلى نموذج كاتب المقالات عند التعذّر',
    ],
    help: [
      'یک سرویس دوم، برای وقتی که سرویس اصلی قطع است.',
      'A second provider for when the main one is down.',
      'مزوّد ثانٍ عند تعطّل المزوّد الأساسي.',
    ],
  },
  { kind: 'heading', label: ['مدل‌های جایگزین', 'Fallback models', 'نماذج بديلة'] },
  { kind: 'own', View: Fallbacks },
  {
    kind: 'switch',
    name: 'fastMode',
    label: ['پاسخ سریع', 'Fast answers', 'إجابات سريعة'],
    help: [
      '«فکر کردن» مدل‌های استدلالی را برای این کارهای کوتاه خاموش می‌کند؛ چند برابر سریع‌تر.',
      'Turns off reasoning models’ thinking for these short tasks; several times faster.',
      'يوقف تفكير نماذج الاستدلال لهذه المهام القصيرة؛ أسرع بعدة مرات.',
    ],
  },
  { kind: 'own', View: Patience, missing: (form) => patience(form).find((field) => missingIn(field, form))?.label },
  { kind: 'heading', label: ['راهنمای لحن و سبک', 'Voice and style guide', 'دليل النبرة والأسلوب'] },
  { kind: 'own', View: Guide },
];

/**
 * The names of model and host are filled in after the translation, so each language can put
 * {model} and {host} where its sentence needs them.
 */
function Inherited({ record: { inherited } }: FieldProps) {
  const t = useTexts();
  const { ready, model, host } = inherited;
  return ready ? (
    <ModelNote icon="check_circle" tone="success">
      {asWritten(t('از {model} روی {host} استفاده می‌شود.', 'Uses {model} on {host}.', 'يُستخدم {model} على {host}.'), {
        model,
        host,
      })}
    </ModelNote>
  ) : (
    <ModelNote icon="warning_amber" tone="warning">
      {t(
        'مدل مقاله‌نویس تنظیم نشده؛ آن را در «مقاله‌نویس هوشمند» تنظیم کن یا مدل اختصاصی بده.',
        'The article writer has no model; set it in the smart article writer or use a custom model.',
        'لم يُضبط نموذج لكاتب المقالات؛ اضبطه في كاتب المقالات الذكي أو استخدم نموذجًا مخصصًا.',
      )}
    </ModelNote>
  );
}

/** The browser would take address and key for a sign-in, and fill in its own. */
function Service({ record, change }: FieldProps) {
  // An empty address shows no error under the field, since nothing wrong has been typed yet; the
  // missing check in the table still reports it. The hint of the stored key is passed on only when
  // there is such a key.
  const { baseUrl, model, key, hasApiKey, apiKeyHint, canSaveKey } = record;
  const t = useTexts();
  return (
    <>
      <AppTextField
        autoComplete="off"
        errorText={baseUrl.trim() && !isAddress(baseUrl) ? t(...wrongAddress) : undefined}
        hint="https://router.example/v1"
        keyboardType="url"
        label={t(...addressText)}
        onChanged={(next) => change({ baseUrl: next })}
        required
        textDirection="ltr"
        value={baseUrl}
      />
      <AppTextField
        autoComplete="off"
        label={t(...modelText)}
        onChanged={(next) => change({ model: next })}
        required
        textDirection="ltr"
        value={model}
      />
      <KeyField
        canBeSaved={canSaveKey}
        hint={hasApiKey ? apiKeyHint : undefined}
        onChanged={(next) => change({ key: next })}
        value={key}
      />
    </>
  );
}
/**
 * Service may use this constant although it stands below, because it is read only when the
 * component renders, after the module has been evaluated.
 */
const wrongAddress: TextTriple = [
  'نشانی با http:// یا https:// شروع می‌شود و فاصله ندارد.',
  'The address begins with http:// or https:// and has no blanks.',
  'يبدأ العنوان بـ http:// أو https:// وليس فيه فراغات.',
];

/**
 * Each change hands over the whole list in its new order, and the order counts, as it is the order
 * of trying. The upper limit is enforced through ModelList, which gets it as most.
 */
function Fallbacks({ record, change }: FieldProps) {
  const t = useTexts();
  return (
    <>
      <p className="text-caption text-text-muted">
        {t(
          'اگر مدل اصلی خطا داد یا دیر جواب داد، این‌ها به ترتیب روی همان سرویس امتحان می‌شوند.',
          'Tried in order, on the same service, when the main model fails or times out.',
          'تُجرَّب بالترتيب على الخدمة نفسها عند فشل النموذج الأساسي أو تأخره.',
        )}
      </p>
      <ModelList
        label={t('شناسه‌ی مدل جایگزین', 'Fallback model ID', 'معرّف النموذج البديل')}
        models={record.fallbackModels}
        most={mostFallbacks}
        onChanged={(fallbackModels) => change({ fallbackModels })}
      />
    </>
  );
}

/**
 * The default is put into the help text because an empty field falls back to it: a value of 30
 * reads "Empty means default (30)".
 */
const usualOf = (value: number): TextTriple => [
  `خالی یعنی پیش‌فرض (${value})`,
  `Empty means default (${value})`,
  `فارغ يعني الافتراضي (${value})`,
];
/**
 * Built from the record and not written into the table above, as the help texts need the defaults
 * that come with the profile. Both the drawing in Patience and the missing check go through this
 * function, so a field added here is shown and checked alike. The satisfies clause checks the rows
 * while as const keeps their exact names.
 */
const patience = ({ defaults }: ProfileForm) =>
  [
    {
      kind: 'number',
      name: 'temperature',
      decimal: true,
      label: ['خلاقیت (temperature)', 'Creativity (temperature)', 'الإبداع (temperature)'],
      help: usualOf(defaults.temperature),
    },
    {
      kind: 'number',
      name: 'maxTokens',
      label: ['حداکثر طول پاسخ (توکن)', 'Max answer length (tokens)', 'أقصى طول للإجابة (رموز)'],
      help: usualOf(defaults.maxTokens),
    },
    {
      kind: 'number',
      name: 'timeoutSec',
      label: ['مهلت هر مدل (ثانیه)', 'Timeout per model (seconds)', 'مهلة كل نموذج (ثوانٍ)'],
      help: usualOf(defaults.timeoutSec),
    },
  ] as const satisfies readonly FormField<ProfileForm>[];

/**
 * The rows get the props of the whole section, so each edits the same record through the same
 * change. The missing check works on the record and not on what is drawn, so it does not depend on
 * the section being open.
 */
function Patience(props: FieldProps) {
  const t = useTexts();
  return (
    <CollapsibleSection icon="tune" title={t('پیشرفته', 'Advanced', 'متقدم')}>
      <div className="flex flex-col gap-12">
        {patience(props.record).map((field) => (
          <RecordField {...props} field={field} key={field.name} />
        ))}
      </div>
    </CollapsibleSection>
  );
}

/**
 * Array.from counts and cuts by code points, not UTF-16 units: an emoji of two units counts as one
 * and is never cut in half. Text beyond the limit is dropped from the end while typing or pasting.
 * The button to restore appears only when the guide differs from the default by more than blanks
 * at its ends.
 */
function Guide({ record: { instructions, defaults }, change }: FieldProps) {
  const t = useTexts();
  const language = useLanguage();
  // Counts in the same way as the cutting below, so the number shown and the limit agree. A stored
  // guide that is longer is shown in full, with its real count, until it is edited.
  const length = localizedDigits(`${Array.from(instructions).length}/${longestGuide}`, language);
  return (
    <div className="flex flex-col items-start gap-4 *:first:w-full">
      <AppTextField
        helperText={`${t(
          'لحن، واژه‌ها و قاعده‌های نوشتن. قالب خروجی را سرور تعیین می‌کند و این راهنما آن را عوض نمی‌کند.',
          'Tone, wording and writing rules. The server owns the output format; this guide can’t change it.',
          'النبرة والمفردات وقواعد الكتابة. الخادم يحدد شكل المخرجات ولا يغيّره هذا الدليل.',
        )} ${length}`}
        label={t('راهنما', 'Guide', 'الدليل')}
        maxLines={8}
        onChanged={(next) => change({ instructions: Array.from(next).slice(0, longestGuide).join('') })}
        value={instructions}
      />
      {instructions.trim() !== defaults.instructions.trim() && (
        <AppButton
          icon="restore"
          label={t('بازگردانی راهنمای پیش‌فرض', 'Restore default guide', 'استعادة الدليل الافتراضي')}
          onPress={() => change({ instructions: defaults.instructions })}
          size="sm"
          variant="ghost"
        />
      )}
    </div>
  );
}
