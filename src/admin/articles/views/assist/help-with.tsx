// Help with an article: suggestions for its title, its summary, its order, its tags, or for the selected words.
import { useState } from 'react';
import { AskButton, offerOld, replaceKept, sayLost, sayWritten, useLongRequest, wordsIn } from '#admin/editor/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import { insertBlock } from '#core/model/markdown-editing.ts';
import type { Article } from '#core/model/records/article.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { type AssistKind, requestHelp } from '../../store/assist.ts';
import type { Desk } from '../desk.ts';
import { assistText } from '../texts.ts';

/**
 * Each triple is ordered Persian, English, Arabic. The Record over AssistKind makes the compiler
 * refuse a new kind until it has a label here.
 */
const kindTexts: Readonly<Record<AssistKind, TextTriple>> = {
  title: ['پیشنهاد عنوان', 'Title ideas', 'أفكار للعنوان'],
  summary: ['نوشتن چکیده', 'Write a summary', 'كتابة ملخص'],
  seo: ['توضیح متا', 'Meta description', 'وصف ميتا'],
  outline: ['طرح کلی', 'Outline', 'مخطط'],
  tags: ['پیشنهاد برچسب', 'Suggest tags', 'اقتراح وسوم'],
  improve: ['بهترکردن متن انتخاب‌شده', 'Polish the selected text', 'تحسين النص المحدد'],
};

/**
 * What the sheet hands to helpWith when "Use" is pressed. The kind travels with the text because
 * it can be switched inside the sheet, so the caller can't tell it from the kinds it passed in.
 */
interface Chosen {
  readonly kind: AssistKind;
  readonly text: string;
}

/**
 * Opens the sheet, waits for one chosen text and puts it where its kind belongs: title, summary
 * and meta description go into the draft, an outline or a better wording goes into the text field.
 * Tags never get this far, since AssistSheet writes them to the draft itself and stays open.
 */
export async function helpWith(desk: Desk, kinds: readonly AssistKind[]) {
  const { editor, field } = desk;
  // Read before the sheet opens, so that the answer can later be matched to the words it was asked
  // for. Without a field the selection is empty and at position 0.
  const kept = field()?.selected ?? { text: '', from: 0, to: 0 };
  const selection = wordsIn(kept);
  const chosen = await showAppSheet<Chosen>(() => <AssistSheet desk={desk} kinds={kinds} selection={selection} />);
  if (!chosen) return;
  const { kind, text } = chosen;
  // Read only after the sheet has closed, so the old values offered below are those that stand
  // right before the change.
  const { draft } = editor.state;
  // The old part names only the field that is being changed, so taking the change back concerns
  // that field alone.
  const change = (changes: Partial<Article>, old: Partial<Article>) => {
    editor.edit(changes);
    offerOld(() => editor.edit(old));
  };
  tick('light');
  if (kind === 'title') return change({ title: text }, { title: draft.title });
  if (kind === 'summary') return change({ summary: text }, { summary: draft.summary });
  // Array.from splits by code point, so the cut can't fall inside a surrogate pair such as an
  // emoji. A text of 200 code points keeps its first 180, a shorter one stays whole.
  if (kind === 'seo') {
    return change(
      { seoDescription: Array.from(text).slice(0, 180).join('') },
      { seoDescription: draft.seoDescription },
    );
  }
  // An outline goes in at the end of the selection: moving from up to value.to empties the range,
  // so the selected words are not overwritten. A better wording has to replace the kept words, so
  // replaceKept also gets the text as it is now, which may differ from the one that was kept.
  const command =
    kind === 'outline'
      ? (value: typeof kept) => insertBlock(text)({ ...value, from: value.to })
      : replaceKept(kept, field()?.selected.text ?? '', text);
  // Without a command there is no place to write to, so the person is told and the text stays as
  // it is.
  if (!command) return sayLost();
  field()?.run(command);
  sayWritten();
}

interface AssistSheetProps {
  desk: Desk;
  kinds: readonly AssistKind[];
  selection: string;
}

/**
 * The limit counts the tags that the draft already has. The toast in addTags spells the number out
 * in three languages, so both must change together.
 */
const mostTags = 20;

/**
 * Asks for suggestions of one kind at a time and shows them. Tags are added from here one by one
 * or together, while any other suggestion closes the sheet with a Chosen.
 */
function AssistSheet({ desk: { editor }, kinds, selection }: AssistSheetProps) {
  const t = useTexts();
  const close = useCloseSheet();
  const { title, content } = editor.state.draft;
  // Needs at least one kind. The editor's toolbar keeps to this by offering the button only when
  // its list of kinds isn't empty.
  const [kind, setKind] = useState(kinds[0]!);
  const [taken, setTaken] = useState<readonly string[]>([]);
  const request = useLongRequest<readonly string[]>();
  const { since, value, run, cancel } = request;
  // What the chosen kind has to work with. An outline can start from a title alone; kinds not
  // named here need content. An empty selection stays empty, because ?? steps in only for a
  // missing entry, and so it disables the button.
  const basis = { improve: selection, outline: title + content }[kind as string] ?? content;
  const canRun = basis.trim() !== '';
  // Taken tags are hidden here while value stays untouched. That way the note about no
  // suggestions, which looks at value, doesn't appear once all tags have been added.
  const suggestions = value?.filter((text) => !taken.includes(text));
  // With 18 tags in the draft and three new ones, room is 2: two are added, the third stays on
  // offer and the toast names the limit. The draft is read anew on each call, so quick presses
  // build on each other.
  const addTags = (tags: readonly string[]) => {
    const { draft } = editor.state;
    const fresh = tags.filter((tag) => !draft.tags.includes(tag));
    const room = mostTags - draft.tags.length;
    editor.edit({ tags: [...draft.tags, ...fresh.slice(0, room)] });
    tick();
    // What finds no room stays on offer.
    const left = fresh.slice(room);
    // A tag that the draft had before counts as taken too, so it leaves the offer without being
    // added twice.
    setTaken([...taken, ...tags.filter((tag) => !left.includes(tag))]);
    if (left.length > 0) {
      showToast({ kind: 'info', title: t('بیش از ۲۰ برچسب نمی‌شود.', '20 tags are the limit.', '20 وسمًا هو الحد.') });
    }
  };
  return (
    <AppSheetFrame title={t(...assistText)}>
      <div className="flex flex-col gap-14">
        <div className="flex flex-wrap gap-8" inert={since !== undefined}>
          {kinds.map((name) => (
            <ChoiceChip
              key={name}
              label={t(...kindTexts[name])}
              onPress={() => {
                setKind(name);
                cancel();
              }}
              selected={name === kind}
            />
          ))}
        </div>
        {!canRun && (
          <p className="text-caption text-text-muted">
            {kind === 'improve'
              ? t('اول بخشی از متن را انتخاب کن', 'Select some text first', 'حدّد بعض النص أولًا')
              : t('اول چند خط بنویس', 'Write a few lines first', 'اكتب بضعة أسطر أولًا')}
          </p>
        )}
        <AskButton
          disabled={!canRun}
          label={t('پیشنهاد بده', 'Generate', 'اقترح')}
          onPress={() => void run((options) => requestHelp({ kind, title, content, selection }, options))}
          request={request}
        />
        {value?.length === 0 && (
          <p className="text-caption">
            {t(
              'پیشنهادی برنگشت. کمی بیشتر بنویس و دوباره امتحان کن.',
              'No suggestions came back. Write a little more and try again.',
              'لم تصل اقتراحات. اكتب قليلًا وحاول مجددًا.',
            )}
          </p>
        )}
        {kind === 'tags' ? (
          <TagSuggestions onAdd={addTags} tags={suggestions ?? []} />
        ) : (
          // An outline and a better wording are one text.
          (kind === 'outline' || kind === 'improve' ? [suggestions?.join('\n\n') ?? ''] : (suggestions ?? []))
            .filter(Boolean)
            .map((text) => (
              <AppCard key={text} padding="flex flex-col gap-10 p-14" raised={false} variant="soft">
                <p className="text-body whitespace-pre-line select-text" dir="auto">
                  {text}
                </p>
                <div className="flex justify-end">
                  <AppButton
                    icon="check"
                    label={t('استفاده', 'Use', 'استخدام')}
                    onPress={() => close({ kind, text } satisfies Chosen)}
                    size="sm"
                  />
                </div>
              </AppCard>
            ))
        )}
        <p className="text-caption text-text-muted">
          {t(
            'پیش از استفاده پیشنهادها را بخوان؛ دستیار ممکن است اشتباه کند.',
            'Read suggestions before using them; the assistant can be wrong.',
            'اقرأ الاقتراحات قبل استخدامها؛ قد يخطئ المساعد.',
          )}
        </p>
      </div>
    </AppSheetFrame>
  );
}

/**
 * One chip hands over a list of one and "Add all" the whole list, so duplicates and the limit are
 * dealt with in a single place, addTags. With no tags nothing is drawn, not even the button.
 */
function TagSuggestions({ tags, onAdd }: { tags: readonly string[]; onAdd: (tags: readonly string[]) => void }) {
  const t = useTexts();
  if (tags.length === 0) return null;
  return (
    <>
      <div className="flex flex-wrap gap-8">
        {tags.map((tag) => (
          <ChoiceChip icon="add" key={tag} label={tag} onPress={() => onAdd([tag])} selected={false} />
        ))}
      </div>
      <AppButton
        fullWidth
        label={t('افزودن همه', 'Add all', 'إضافة الكل')}
        onPress={() => onAdd(tags)}
        variant="light"
      />
    </>
  );
}
