// The models that write and draw: where they are, how patiently they are asked, and how covers look.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { type FormField, missingIn, RecordField, saySaved } from '#admin/common/index.ts';
import { asWritten, KeyField, noKeyTyped, sentKey, type TypedKey } from '#admin/editor/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { equal } from '#core/model/equal.ts';
import type { TextTriple } from '#core/model/language.ts';
import { type AiService, coverTemplates, watermarkPositions } from '#core/model/records/ai-service.ts';
import { words } from '#core/model/words.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { resetService, saveService, serviceProvider } from '../../store/service.ts';
import { ConnectionTest } from './connection-test.tsx';
import { ImageModels } from './image-models.tsx';

/**
 * Typed keys are kept apart from the service record, which carries only whether a key exists and a
 * hint of it.
 */
interface Keys {
  readonly text: TypedKey;
  readonly image: TypedKey;
}
/**
 * The state in which nobody has typed a key. The form compares against it to find out whether a
 * key has been touched.
 */
const noKeys: Keys = { text: noKeyTyped, image: noKeyTyped };

/**
 * Gives a list of one field, so that the result can be spread among other fields or serve as a
 * list by itself. Without a help text the property is left out, not set to undefined.
 */
const addressFields = (
  name: 'baseUrl' | 'imageBaseUrl',
  label: TextTriple,
  help?: TextTriple,
): readonly FormField<AiService>[] => [
  {
    kind: 'text',
    name,
    latin: true,
    keyboard: 'url',
    label,
    ...(help && { help }),
    problem: (address) =>
      /^https?:\/\/\S+$/.test(address.trim())
        ? undefined
        : [
            'نشانی با http:// یا https:// شروع می‌شود.',
            'The address begins with http:// or https://.',
            'يبدأ العنوان بـ http:// أو https://.',
          ],
  },
];

/**
 * Stands above the key field in the text card; the order here is the order on screen.
 */
const textFields: readonly FormField<AiService>[] = [
  ...addressFields('baseUrl', ['نشانی سرویس', 'Base URL', 'عنوان الخدمة']),
  {
    kind: 'text',
    name: 'model',
    latin: true,
    label: ['مدل پیش‌فرض', 'Default model', 'النموذج الافتراضي'],
    help: [
      'برای دستیار نگارش و کارهای کوتاه.',
      'For the writing assistant and short tasks.',
      'لمساعد الكتابة والمهام القصيرة.',
    ],
  },
  {
    kind: 'text',
    name: 'writerModel',
    latin: true,
    label: ['مدل نوشتن مقاله', 'Article-writing model', 'نموذج كتابة المقالات'],
    help: [
      'فقط متن مقاله را می‌نویسد؛ خالی یعنی همان مدل پیش‌فرض.',
      'Only writes the article text; empty means the default model.',
      'يكتب نص المقالة فقط؛ فارغ يعني النموذج الافتراضي.',
    ],
  },
];
/**
 * Of these only the timeout is required. The other two may be emptied, and are turned into 0 when
 * the form is saved.
 */
const limitFields: readonly FormField<AiService>[] = [
  { kind: 'number', name: 'timeoutSec', label: ['مهلت (ثانیه)', 'Timeout (seconds)', 'المهلة (ثوانٍ)'], required: true },
  {
    kind: 'number',
    name: 'maxTokens',
    label: ['حداکثر توکن', 'Max tokens', 'أقصى عدد للرموز'],
    help: ['۰ یعنی به انتخاب سرویس.', '0 leaves it to the service.', '0 يعني حسب الخدمة.'],
  },
  {
    kind: 'number',
    name: 'temperature',
    decimal: true,
    label: ['دما (temperature)', 'Temperature', 'الحرارة (temperature)'],
    help: ['۰ یعنی به انتخاب سرویس.', '0 leaves it to the service.', '0 يعني حسب الخدمة.'],
  },
];
const imageFields = addressFields(
  'imageBaseUrl',
  ['نشانی سرویس تصویر', 'Image base URL', 'عنوان خدمة الصور'],
  ['خالی یعنی همان نشانی مدل متن.', 'Empty uses the text model’s URL.', 'فارغ يستخدم عنوان نموذج النص.'],
);
/**
 * The fields are drawn in two cards but saved together, so the check for missing ones has to run
 * over this joint list. A new group of fields belongs here too, or its gaps would not be reported.
 * The switches and choices are absent because null is a valid value for them.
 */
const allFields = [...textFields, ...limitFields, ...imageFields];

/**
 * Renews the provider in two ways: 'now' after a failed load, and with a value when a save or
 * reset has already brought the new service.
 */
export function SettingsTab() {
  const t = useTexts();
  const [service, renew] = useAtom(serviceProvider);
  return (
    <AnswerView
      notOfferedText={t('تنظیماتی نیست', 'No settings', 'لا توجد إعدادات')}
      onRetry={() => void renew('now')}
      snapshot={service}
    >
      {(value) => <Settings onChanged={(next) => void renew({ value: next })} service={value} />}
    </AnswerView>
  );
}

interface Draft {
  /**
   * The service as it stood at the first change. It stays put while the draft lives, and is what
   * changes are measured against and what saveService receives beside the edited one.
   */
  readonly opened: AiService;
  readonly edited: AiService;
  readonly keys: Keys;
}

/** An emptied number is what the service likes. */
const whole = (service: AiService): AiService => ({
  ...service,
  maxTokens: service.maxTokens ?? 0,
  temperature: service.temperature ?? 0,
});

/**
 * As long as nothing is changed there is no draft, and the form follows the service it is given.
 * The first change creates one, and from then on the fields show the draft, even if a newer
 * service arrives, until it is saved, cancelled or reset.
 */
function Settings({ service, onChanged }: { service: AiService; onChanged: (service: AiService) => void }) {
  const t = useTexts();
  const [draft, setDraft] = useState<Draft>();
  // Without a draft, opened and edited are the same object, so nothing counts as changed.
  const { opened, edited, keys } = draft ?? { opened: service, edited: service, keys: noKeys };
  const saving = useSaving();
  // Both change functions build on the values of the current render and replace the whole draft.
  // Two calls within one event would therefore lose the first; put the fields into one call
  // instead.
  const change = (part: Partial<AiService>) => setDraft({ opened, edited: { ...edited, ...part }, keys });
  const changeKeys = (part: Partial<Keys>) => setDraft({ opened, edited, keys: { ...keys, ...part } });
  const missing = allFields.map((field) => missingIn(field, edited)).filter((name) => name !== undefined);
  // Compared by content, not by the existence of a draft: a temperature taken from 0 to 0.5 and
  // back to 0 makes the save bar go away again.
  const isChanged = !equal(edited, opened) || !equal(keys, noKeys);
  // Worked out once for both uses: the connection test gets the same text key that a save would
  // send.
  const sent = { apiKey: sentKey(keys.text), imageApiKey: sentKey(keys.image) };
  // Empty numbers become 0 only on the way out, so an emptied field stays empty on screen while
  // editing. A failed answer is turned into a thrown error, so the second function, which drops
  // the draft, runs with a saved service alone.
  const save = () =>
    void saving.save(
      async (signal) => dataOrThrow(await saveService(opened, whole(edited), sent, { signal })),
      (next) => {
        // The draft has to go, or it would go on covering the saved service and keep the typed
        // keys in the form. What the server answered then becomes the shown service.
        setDraft(undefined);
        onChanged(next);
        saySaved();
      },
    );
  // Nothing on screen changes before the server has agreed: declining the question or a failed
  // request leaves the draft as it was.
  const reset = async () => {
    const isSure = await showConfirmSheet({
      title: tr(...resetText),
      message: tr(
        'تنظیمات این صفحه، همراه کلیدها، پاک می‌شود.',
        'The settings of this page are removed, with their keys.',
        'تُحذف إعدادات هذه الصفحة مع مفاتيحها.',
      ),
      confirmLabel: tr(...resetText),
      destructive: true,
    });
    if (!isSure) return;
    const answer = await resetService();
    if (!answer.ok) return showErrorToast(answer.error);
    setDraft(undefined);
    // The answer holds the service as it is after the reset, so it is put in place directly
    // without another load.
    onChanged(answer.value);
    showToast({
      kind: 'success',
      title: tr('به پیش‌فرض سامانه برگشت', 'Reset to system default', 'تمت الإعادة إلى الافتراضي'),
    });
  };
  // Fields read from the edited record and report parts of it to change, so the same helper serves
  // both cards.
  const fieldsOf = (fields: readonly FormField<AiService>[]) =>
    fields.map((field, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the fields of a form keep their places
      <RecordField change={change} field={field} key={place} record={edited} />
    ));
  // These come from the service, not from the draft. The chips and the 'Now' line therefore tell
  // what is in force at the server, and typing does not alter them before a save.
  const { effective, effectiveImage, source } = service;
  const ready = (isReady: boolean) => (
    <StatusChip
      label={isReady ? t('آماده', 'Ready', 'جاهز') : t('آماده نیست', 'Not ready', 'غير جاهز')}
      variant={isReady ? 'success' : 'warning'}
    />
  );
  // The form parts are inert during a save, since anything typed then would vanish with the draft.
  // ImageModels is not, because its changes go to the server at once and are no part of the draft.
  // The effective value tells what the server does by itself only if opened has no choice of its
  // own, hence the null test in usual; otherwise usual is false.
  return (
    <div className="flex flex-col gap-16 pb-16">
      <TitledCard
        icon="psychology"
        subtitle={t(
          'پیشنهادها، دستیار نگارش و نوشتن مقاله با این مدل است.',
          'Suggestions, the writing assistant and articles use it.',
          'تستخدمه الاقتراحات ومساعد الكتابة والمقالات.',
        )}
        title={t('مدل متن', 'Text model', 'نموذج النص')}
        trailing={ready(effective.ready)}
      >
        <div className="flex flex-col gap-14" inert={saving.busy}>
          <p className="text-caption text-text-muted">
            {effective.ready
              ? asWritten(
                  t(
                    'اکنون: {model} روی {host}؛ برای مقاله {writer}',
                    'Now: {model} on {host}; for articles {writer}',
                    'الآن: {model} على {host}؛ وللمقالات {writer}',
                  ),
                  { model: effective.model, host: effective.baseUrl, writer: effective.writerModel },
                )
              : t(
                  'بدون مدل، مقاله‌ها از راهنمای برنامه نوشته می‌شوند.',
                  'Without a model, articles are written from the app’s guide.',
                  'دون نموذج، تُكتب المقالات من دليل التطبيق.',
                )}
          </p>
          {fieldsOf(textFields)}
          <KeyField
            canBeSaved={service.canSaveKey}
            hint={service.hasApiKey ? service.apiKeyHint : undefined}
            onChanged={(text) => changeKeys({ text })}
            value={keys.text}
          />
          {fieldsOf(limitFields)}
          <ConnectionTest edited={edited} typedKey={sent.apiKey} />
        </div>
      </TitledCard>
      <TitledCard
        icon="image"
        subtitle={t(
          'اولین مدل فعال به کار می‌رود و بقیه جایگزین‌اند؛ برای ترتیب بکش.',
          'The first enabled model is used, the rest are fallbacks; drag to reorder.',
          'يُستخدم أول نموذج مفعّل والباقي احتياط؛ اسحب لإعادة الترتيب.',
        )}
        title={t('مدل‌های تصویر', 'Image models', 'نماذج الصور')}
      >
        <ImageModels />
      </TitledCard>
      <TitledCard
        icon="auto_awesome"
        title={t('تنظیمات تصویر', 'Image settings', 'إعدادات الصور')}
        trailing={ready(effectiveImage.baseUrl !== '')}
      >
        <div className="flex flex-col gap-14" inert={saving.busy}>
          {fieldsOf(imageFields)}
          <KeyField
            canBeSaved={service.canSaveKey}
            hint={service.hasImageApiKey ? service.imageApiKeyHint : undefined}
            label={t('کلید سرویس تصویر', 'Image API key', 'مفتاح خدمة الصور')}
            onChanged={(image) => changeKeys({ image })}
            value={keys.image}
          />
          <OwnSwitch
            onChanged={(imageAuto) => change({ imageAuto })}
            subtitle={t(
              'تصویرهای مقاله بی‌درنگ پس از نوشتنش ساخته شود.',
              'Generate an article’s images automatically right after writing it.',
              'إنشاء صور المقالة تلقائيًا بعد كتابتها مباشرة.',
            )}
            title={t('ساختن خودکار تصویر', 'Auto-generate images', 'إنشاء الصور تلقائيًا')}
            usual={opened.imageAuto === null && effectiveImage.auto}
            value={edited.imageAuto}
          />
          <OwnSwitch
            onChanged={(watermarkEnabled) => change({ watermarkEnabled })}
            title={t('نام سایت روی تصویر', 'Watermark', 'علامة مائية')}
            usual={opened.watermarkEnabled === null && effectiveImage.watermarkEnabled}
            value={edited.watermarkEnabled}
          />
          <Options
            onChanged={(watermarkPosition) => change({ watermarkPosition })}
            options={watermarkPositions}
            texts={positionTexts}
            title={t('جای نام سایت', 'Watermark position', 'موضع العلامة المائية')}
            value={edited.watermarkPosition}
          />
          <Options
            onChanged={(coverTemplate) => change({ coverTemplate })}
            options={coverTemplates}
            texts={templateTexts}
            title={t('قالب پیش‌فرض جلد', 'Default cover template', 'قالب الغلاف الافتراضي')}
            value={edited.coverTemplate}
          />
        </div>
      </TitledCard>
      {isChanged && (
        <SaveCancelBar
          missing={missing.map((name) => t(...name))}
          onCancel={() => {
            // Calls off a save that may be under way before the draft is dropped, so that
            // cancelling covers both.
            saving.cancel();
            setDraft(undefined);
          }}
          onSave={save}
          saveLabel={t(...words.save)}
          saving={saving.busy}
        />
      )}
      {source === 'db' && (
        <AppButton
          color={readableColorOf('danger')}
          fullWidth
          icon="restart_alt"
          label={t(...resetText)}
          onPress={() => void reset()}
          variant="ghost"
        />
      )}
    </div>
  );
}

/**
 * Serves the button, the title of the question and its confirming button. It may stand below the
 * components because they read it when rendering, after the module has run.
 */
const resetText: TextTriple = ['بازگشت به پیش‌فرض', 'Reset to defaults', 'إعادة إلى الافتراضي'];
/**
 * Keyed by the list of positions itself, so a position added there without a name here fails to
 * compile. The templates below follow the same rule.
 */
const positionTexts: Readonly<Record<(typeof watermarkPositions)[number], TextTriple>> = {
  bottom_left: ['پایین چپ', 'Bottom left', 'أسفل اليسار'],
  bottom_right: ['پایین راست', 'Bottom right', 'أسفل اليمين'],
};
const templateTexts: Readonly<Record<(typeof coverTemplates)[number], TextTriple>> = {
  side: ['کناری', 'Side', 'جانبي'],
  card: ['کارت', 'Card', 'بطاقة'],
  band: ['نوار', 'Band', 'شريط'],
  rotate: ['نوبتی', 'Rotate', 'بالتناوب'],
};

/**
 * The name of null wherever a choice can be left to the server: the button under a switch and the
 * first chip of a row of options.
 */
const defaultText: TextTriple = ['پیش‌فرض', 'Default', 'افتراضي'];

interface OwnSwitchProps {
  title: string;
  subtitle?: string;
  /** Nothing: as the server does it by itself. */
  value: boolean | null;
  /** What the server does. */
  usual: boolean;
  /**
   * A boolean is a choice of one's own, null gives the choice back to the server.
   */
  onChanged: (value: boolean | null) => void;
}

/**
 * Null with usual true shows the switch on; an own false stays off whatever usual says, because ??
 * replaces only null or undefined. Flipping the switch always makes an own choice, even one equal
 * to the usual value, and then the button that returns to null appears.
 */
function OwnSwitch({ value, usual, onChanged, ...texts }: OwnSwitchProps) {
  const t = useTexts();
  return (
    <div className="flex flex-col items-start gap-4">
      <div className="w-full">
        <SwitchRow {...texts} onChanged={onChanged} value={value ?? usual} />
      </div>
      {value !== null && (
        <AppButton
          icon="restart_alt"
          label={t(...defaultText)}
          onPress={() => onChanged(null)}
          size="xs"
          variant="ghost"
        />
      )}
    </div>
  );
}

/**
 * K ties the options to their texts and to what onChanged reports. The value is a plain string
 * instead, so one that is not among the options is accepted as well.
 */
interface OptionsProps<K extends string> {
  title: string;
  options: readonly K[];
  texts: Readonly<Record<K, TextTriple>>;
  /** Nothing: as the server does it by itself. */
  value: string | null;
  onChanged: (value: K | null) => void;
}

/**
 * Null selects the default chip, and 'card' the chip of that option. A value outside the options
 * selects none, and it stays in the record until a chip is pressed.
 */
function Options<K extends string>({ title, options, texts, value, onChanged }: OptionsProps<K>) {
  const t = useTexts();
  // The declared return type turns the lookup by a generic K into a plain triple, which can then
  // be spread into the three arguments of t.
  const nameOf = (option: K): TextTriple => texts[option];
  return (
    <div className="flex flex-col gap-8">
      <PartHeading>{title}</PartHeading>
      <div className="flex flex-wrap gap-8">
        <ChoiceChip label={t(...defaultText)} onPress={() => onChanged(null)} selected={value === null} />
        {options.map((option) => (
          <ChoiceChip
            key={option}
            label={t(...nameOf(option))}
            onPress={() => onChanged(option)}
            selected={value === option}
          />
        ))}
      </div>
    </div>
  );
}
