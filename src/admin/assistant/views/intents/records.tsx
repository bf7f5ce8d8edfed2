// What people may be after: a tool that answers it, phrases that lead to it, and rules that keep it out.
import { atom } from 'jotai';
import { useState } from 'react';
import type { EditedRecords, OwnFieldProps } from '#admin/common/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import { AssistantIntent, argsIn } from '#core/model/records/assistant-intent.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { WordsField } from '#core/ui/fields/words-field.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { base, rights } from '../../store/console.ts';
import { intentTable } from '../../store/intents.ts';
import { mapProvider } from '../../store/prompt.ts';
import { JsonField } from '../json-field.tsx';

/**
 * Shared by the three fields that this form draws itself. Each reads the record being edited and
 * reports just the part it changes through change.
 */
type Props = OwnFieldProps<AssistantIntent>;

/**
 * Turns the tools of the prompt map into options for the tool picker. It is derived, so it is
 * worked out again when mapProvider changes and needs no loading of its own.
 */
const toolsProvider = atom((get) => {
  // value is undefined as long as there is no map, and the optional chain then leaves the options
  // undefined instead of an empty list. That keeps "not there" apart from "there are no tools".
  const { value, error } = get(mapProvider);
  // Many share a label, such as "draft"; the questions that lead there tell them apart.
  const options = value?.tools.map(({ name, label, description }) => ({
    value: name,
    label: label ? `${label} · ${name}` : name,
    subtitle: description,
  }));
  // The error is passed on beside the options, so that the picker can tell a failed map from one
  // that has not come.
  return { value: options, error };
});

/**
 * Used both as the label of the field and as the name that its missing check gives back, so the
 * two can't drift apart. A triple holds Persian, English and Arabic in this order, the same order
 * in which t takes its arguments.
 */
const phrasesText: TextTriple = ['نمونه‌عبارت‌ها', 'Sample phrasings', 'أمثلة العبارات'];

/**
 * Describes the intents for the shared list and form: where they live, how a row looks and which
 * fields are edited. Phrases, Args and Rules are named here before they are declared, which works
 * because function declarations are hoisted. Turned into const arrow functions, they would throw
 * while the module loads, since this object is built at once.
 */
export const intents: EditedRecords<AssistantIntent> = {
  path: `${base}/intents`,
  right: rights,
  table: intentTable,
  record: AssistantIntent,
  // A disabled intent stays in the list and is only faded, so that it can still be opened and
  // switched on again.
  row: ({ key, enabled }) => ({ face: 'alt_route', title: key, isFaded: !enabled }),
  empty: {
    icon: 'alt_route',
    title: ['هنوز نیتی ثبت نشده', 'No intents yet', 'لا توجد نيّات بعد'],
    message: [
      'با دکمه‌ی «نیت تازه» اولین نیت مسیریاب را اضافه کن.',
      'Use “New intent” to add the first router intent.',
      'استخدم «نيّة جديدة» لإضافة أول نيّة توجيه.',
    ],
  },
  deleting: { done: ['نیت حذف شد', 'Intent deleted', 'حُذفت النيّة'] },
  form: {
    new: ['نیت تازه', 'New intent', 'نيّة جديدة'],
    edit: ['ویرایش نیت', 'Edit intent', 'تعديل النيّة'],
    fields: [
      {
        kind: 'text',
        name: 'key',
        latin: true,
        required: true,
        label: ['کلید', 'Key', 'المفتاح'],
        help: ['شناسه‌ی پایدار این نیت', 'The stable id of this intent', 'المعرّف الثابت لهذه النيّة'],
      },
      { kind: 'pick', name: 'tool', required: true, label: ['ابزار', 'Tool', 'الأداة'], options: toolsProvider },
      {
        kind: 'own',
        View: Phrases,
        // One phrase with a visible character is enough: ['', 'x'] passes, while [] and ['  ']
        // give back the label of the field. The trim matters for records that did not get their
        // phrases from the field below, which drops blank lines itself.
        missing: ({ phrases }) => (phrases.some((phrase) => phrase.trim()) ? undefined : phrasesText),
      },
      { kind: 'step', name: 'sortOrder', label: ['ترتیب', 'Sort order', 'الترتيب'], most: 999 },
      {
        kind: 'own',
        View: Args,
        // argsIn gives undefined for text that can't be used as arguments. An empty object is
        // truthy and so passes. The Args field asks the same function for its error text, so what
        // is marked wrong there also counts as missing here.
        missing: ({ args }) => (argsIn(args) ? undefined : ['JSON', 'JSON', 'JSON']),
      },
      { kind: 'own', View: Rules },
      { kind: 'switch', name: 'enabled', label: ['فعال', 'Enabled', 'مفعّلة'] },
    ],
  },
};

/**
 * Edits a list of phrases as one text with a line for each. The text is taken from the record only
 * when the field is first drawn; a later change of record.phrases from elsewhere does not reach
 * what is shown.
 */
function Phrases({ record, change }: Props) {
  const t = useTexts();
  // Blank lines belong to what is being typed, and to nothing else.
  const [text, setText] = useState(record.phrases.join('\n'));
  return (
    <AppTextField
      helperText={t(
        'هر عبارت در یک خط. تنگ و مختص همین یک سؤال بماند؛ عبارت کلی، سؤال‌های همسایه را هم می‌گیرد و جواب غلط می‌دهد.',
        'One phrase per line. Keep them tight and specific to this one question; a broad phrase also matches neighbouring questions and gives a wrong answer.',
        'عبارة واحدة في كل سطر. اجعلها محصورة بهذا السؤال؛ فالعبارة العامة تطابق أسئلة مجاورة وتعطي إجابة خاطئة.',
      )}
      label={t(...phrasesText)}
      maxLines={8}
      minLines={3}
      onChanged={(next) => {
        // The text is kept exactly as typed, while the record gets the tidied list. Typing "a", an
        // empty line and " b " stores ["a", "b"] but leaves all three lines on screen. Were the
        // value rebuilt from the record, a new line would vanish the moment it was typed.
        setText(next);
        change({
          phrases: next
            .split('\n')
            .map((line) => line.trim())
            .filter(Boolean),
        });
      }}
      required
      value={text}
    />
  );
}

/**
 * Needs no local copy, unlike Phrases: args is held in the record as the typed string, so
 * half-written JSON survives there unchanged. It is checked again on each draw, and the error goes
 * away as soon as argsIn can read the text.
 */
function Args({ record: { args }, change }: Props) {
  const t = useTexts();
  return (
    <JsonField
      isWrong={argsIn(args) === undefined}
      onChanged={(next) => change({ args: next })}
      title={t('آرگومان‌های ابزار (JSON)', 'Tool arguments (JSON)', 'معاملات الأداة (JSON)')}
      value={args}
    />
  );
}

/**
 * True as soon as one of the four kinds of rule is set. Rules uses it to start expanded when there
 * is something to see and collapsed for an intent without rules.
 */
export const hasRules = ({ require, forbid, needsName, needsAmount }: AssistantIntent) =>
  require.length > 0 || forbid.length > 0 || needsName || needsAmount;

/**
 * Edits what keeps an intent out. Forbidden words and the two switches go straight to the record,
 * but the required groups are also held here, because an empty group has to be visible while it is
 * not yet part of the record.
 */
function Rules({ record, change }: Props) {
  const t = useTexts();
  const { forbid, needsName, needsAmount } = record;
  // A group without a word is no rule yet.
  const [groups, setGroups] = useState(() => record.require.map((words, id) => ({ id, words })));
  // Every add, edit and removal of a group goes through here, so that the screen and the record
  // change together. With groups ['a'] and [] on screen, the record gets [['a']].
  const set = (next: typeof groups) => {
    setGroups(next);
    // An empty group must not reach the record: hasRules counts groups and not words, so [[]]
    // would pass for a rule.
    change({ require: next.map(({ words }) => words).filter((words) => words.length > 0) });
  };
  // The id, not the position, is the key of a group, so removing one leaves the fields of the
  // others with their own content. A new id is one above the highest in use: with 0 and 2 left it
  // is 3, and with no groups the -1 makes it 0. The number in the label follows the position
  // instead, so the groups are always counted from 1 without gaps.
  return (
    <CollapsibleSection
      icon="filter_list"
      initiallyExpanded={hasRules(record)}
      subtitle={t('اختیاری', 'Optional', 'اختياري')}
      title={t('قانون واژگانی', 'Lexical rule', 'القاعدة المعجمية')}
    >
      <div className="flex flex-col gap-12">
        <p className="text-caption text-text-muted">
          {t(
            'جمله باید دست‌کم یک واژه از هر گروه الزامی را داشته باشد. با هر واژه‌ی ممنوعه، این نیت کنار می‌رود.',
            'The sentence must hold at least one word of every required group. Any forbidden word removes this intent.',
            'يجب أن تحتوي الجملة على كلمة واحدة على الأقل من كل مجموعة إلزامية. وأي كلمة ممنوعة تُزيل هذه النيّة.',
          )}
        </p>
        <PartHeading>{t('الزامی', 'Required', 'إلزامي')}</PartHeading>
        {groups.map(({ id, words }, at) => (
          <div className="flex items-start gap-8" key={id}>
            <div className="min-w-0 grow">
              <WordsField
                label={t(`گروه ${at + 1}`, `Group ${at + 1}`, `المجموعة ${at + 1}`)}
                onChanged={(next) => set(groups.map((group) => (group.id === id ? { id, words: next } : group)))}
                value={words}
              />
            </div>
            <AppButton
              icon="close"
              iconOnly
              label={t(`حذف گروه ${at + 1}`, `Remove group ${at + 1}`, `حذف المجموعة ${at + 1}`)}
              onPress={() => set(groups.filter((group) => group.id !== id))}
              size="sm"
              variant="ghost"
            />
          </div>
        ))}
        <AppButton
          icon="add"
          label={t('گروه تازه', 'Add group', 'مجموعة جديدة')}
          onPress={() => set([...groups, { id: Math.max(-1, ...groups.map(({ id }) => id)) + 1, words: [] }])}
          size="sm"
          variant="outline"
        />
        <WordsField
          helperText={t('واژه‌ها را با کاما جدا کن.', 'Separate the words with commas.', 'افصل الكلمات بفواصل.')}
          label={t('ممنوعه', 'Forbidden', 'ممنوع')}
          onChanged={(next) => change({ forbid: next })}
          value={forbid}
        />
        <SwitchRow
          onChanged={(next) => change({ needsName: next })}
          title={t(
            'نیاز به نام کاندیدا (دسته/حساب)',
            'Needs a candidate name (category/account)',
            'يحتاج اسم مرشح (فئة/حساب)',
          )}
          value={needsName}
        />
        <SwitchRow
          onChanged={(next) => change({ needsAmount: next })}
          title={t('نیاز به رقم پولی', 'Needs a money figure', 'يحتاج رقمًا ماليًا')}
          value={needsAmount}
        />
      </div>
    </CollapsibleSection>
  );
}
