// Cards that ask back: which one was meant, and what the question was after. The newest card of a conversation is open.
import { useState } from 'react';
import type { ClarifyCard, ReadingsCard } from '#core/model/assistant-cards.ts';
import { joinedList, type TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { useAnswerWords } from './use-answer-words.ts';

/**
 * Turns a question from the assistant into tappable choices and hands the choice back through one
 * callback, as a structured reply plus a sentence for the person to say. The clarify view collects
 * picks in local state, one list of keys per question, and sends them on the first tap or after a
 * confirming button, depending on the questions. The readings view holds no state: a tap on an
 * option sends it straight away. Labels pass through `read` before they are shown, while the
 * sentences sent back use the labels as the card holds them.
 */
const Title = ({ icon, text }: { icon: IconName; text: string }) => (
  <div className="flex items-center gap-8 text-body font-bold">
    <Icon className="text-primary" name={icon} size={18} />
    {text}
  </div>
);

export interface ClarifyViewProps {
  card: ClarifyCard;
  /** @param sentence what the person says with it */
  onAnswer: (reply: Doc, sentence: string) => void;
}

export function ClarifyView({ card: { id, note, questions }, onAnswer }: ClarifyViewProps) {
  const t = useTexts();
  const read = useAnswerWords();
  // Runs parallel to `questions`: `picked[i]` holds the chosen keys of question i. The lists are
  // created on mount only, so a card with other questions needs a fresh mount to keep the indexes
  // matched.
  const [picked, setPicked] = useState<readonly (readonly string[])[]>(questions.map(() => []));
  const [first] = questions;
  // One question without an `isMany` option is settled by a single tap. With two questions, or an
  // option that allows several, a tap may not be the last, so the button has to end it.
  const needsYes = questions.length > 1 || questions.some(({ options }) => options.some(({ isMany }) => isMany));
  // Takes the picks as an argument because `picked` still holds the old value right after
  // `setPicked` in the same tap.
  const submit = (chosen: typeof picked) => {
    // Walks the options, not the picks, so the sentence follows card order: tapping C and then A
    // names A, C, while `chosen` in the reply keeps C, A.
    const names = questions.flatMap(({ options }, index) =>
      options.filter(({ key }) => chosen[index]!.includes(key)).map(({ label }) => label),
    );
    const answers = questions.map(({ word }, index) => ({ word, chosen: chosen[index], text: '' }));
    const list = joinedList(t, names);
    onAnswer({ id, answers }, t(`منظورم ${list} است`, `I mean ${list}`, `أقصد ${list}`));
  };
  const toggle = (index: number, key: string) => {
    const before = picked[index]!;
    const isMany = questions[index]!.options.some((option) => option.isMany);
    // A second tap on a held key removes it. With [a] held, tapping b gives [a, b] where several
    // are allowed and [b] where not.
    const after = before.includes(key) ? before.filter((held) => held !== key) : isMany ? [...before, key] : [key];
    const all = picked.with(index, after);
    setPicked(all);
    // A tap that empties the pick sends nothing.
    if (!needsYes && after.length > 0) submit(all);
  };
  // Each question needs at least one key before the button works.
  const isAnswered = picked.every((keys) => keys.length > 0);
  return (
    <AppCard padding="p-14">
      <div className="flex flex-col gap-12">
        <Title
          icon="help_outline"
          text={
            (questions.length === 1 && read(first!.label)) ||
            t('منظورت کدام است؟', 'Which one do you mean?', 'أيّهما تقصد؟')
          }
        />
        {note && <p className="text-body-small text-text-secondary">{read(note)}</p>}
        {questions.map(({ word, label, options }, index) => (
          <div className="flex flex-col gap-8" key={`${word} ${label}`}>
            {questions.length > 1 && label && <span className="text-caption text-text-muted">{read(label)}</span>}
            <div className="flex flex-wrap gap-8">
              {options.map((option) => (
                <ChoiceChip
                  key={option.key}
                  label={read(option.label)}
                  onPress={() => toggle(index, option.key)}
                  selected={picked[index]!.includes(option.key)}
                />
              ))}
            </div>
          </div>
        ))}
        {needsYes && (
          <AppButton
            disabled={!isAnswered}
            fullWidth
            label={t('همین‌ها', 'These ones', 'هذه هي')}
            onPress={() => submit(picked)}
          />
        )}
        <p className="text-caption text-text-muted">
          {t('یا جوابت را همین پایین بنویس', 'Or just type your answer below', 'أو اكتب جوابك في الأسفل')}
        </p>
      </div>
    </AppCard>
  );
}

export interface ReadingsViewProps {
  card: ReadingsCard;
  /**
   * The reply carries the card's id and the option's key; the sentence is the label without its
   * detail.
   */
  onChoose: (reply: Doc, sentence: string) => void;
}

/** The first walk through the chat tells people to look for these words. */
const meant: TextTriple = ['شاید منظورت این بود؟', 'Did you mean this?', 'هل تقصد هذا؟'];

/**
 * The prompt serves as the heading, with `meant` as fallback. `meant` also appears below it when
 * the prompt doesn't end in a Persian or Latin question mark, so "Rent" gets the extra line and
 * "Rent?" doesn't.
 */
export function ReadingsView({ card: { id, prompt, options }, onChoose }: ReadingsViewProps) {
  const t = useTexts();
  const read = useAnswerWords();
  return (
    <AppCard padding="p-14">
      <div className="flex flex-col gap-12">
        <Title icon="lightbulb_outline" text={read(prompt) || t(...meant)} />
        {prompt && !/[؟?]\s*$/.test(prompt) && <p className="text-body-small text-text-secondary">{t(...meant)}</p>}
        <div className="flex flex-col items-start gap-8">
          {options.map(({ key, label, detail }) => (
            <AppButton
              key={key}
              label={[read(label), read(detail)].filter(Boolean).join(' · ')}
              onPress={() => onChoose({ choiceId: id, code: key }, label)}
              size="sm"
              variant="outline"
            />
          ))}
        </div>
      </div>
    </AppCard>
  );
}
