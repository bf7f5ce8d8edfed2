/*
 * Drives real sheets in a browser and checks how they close, what they resolve to and where the
 * focus goes. Before each test a page with two openers is rendered: one asks a question, the other
 * opens a sheet that can ask the same question on top. Their results land in one shared list,
 * which the tests compare or empty. Closing is animated, so most checks wait for a state instead
 * of reading it at once.
 */
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { stepBack } from '#core/navigation/navigator.ts';
import { askOnPhone } from '#core/platform/phone-screen.ts';
import { renewAppStore } from '#core/state/app-store.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppTextField } from '../fields/app-text-field.tsx';
import { ChoiceChip } from '../fields/choice-chip.tsx';
import { showForTest } from '../testing.tsx';
import { AccentToneScope, makeAccentTone } from '../theme/accent-tone.tsx';
import { lightColors } from '../theme/palette.ts';
import { showActionSheet } from './action-sheet.tsx';
import { showConfirmSheet } from './confirm-sheet.tsx';
import { useFormState } from './form-state.ts';
import { AppSheetFrame } from './sheet-frame.tsx';
import { showAppSheet } from './sheets.ts';

const question = { title: 'Delete?', message: 'For good.', confirmLabel: 'Delete', cancelLabel: 'Keep' };
/**
 * Exact, since "Ask" would otherwise also match "Ask again".
 */
const button = (name: string) => page.getByRole('button', { name, exact: true });
/**
 * Holds results in the order in which the sheets resolve; undefined stands for a sheet that was
 * closed without one.
 */
const answers: unknown[] = [];
const note = (answer: unknown) => answers.push(answer);

beforeEach(() => {
  // Emptied in place, because note keeps pushing to this same array.
  answers.length = 0;
  showForTest(
    <>
      <AppButton label="Ask" onPress={() => showConfirmSheet(question).then(note)} />
      <AppButton
        label="Write"
        onPress={() =>
          showAppSheet(
            (close) => (
              <AppSheetFrame title="Note">
                <AppButton label="Done" onPress={() => close('done')} />
                <AppButton label="Ask again" onPress={() => showConfirmSheet(question).then(note)} />
              </AppSheetFrame>
            ),
            { dismissible: false },
          ).then(note)
        }
      />
    </>,
  );
});

test('a question is answered yes only by its own button, and the focus returns to where it was', async () => {
  // Each pair is a way to leave and the answer it must give. Escape and stepping back count as a
  // no, not as undefined.
  for (const [leave, answer] of [
    [() => button('Delete').click(), true],
    [() => button('Keep').click(), false],
    [() => userEvent.keyboard('{Escape}'), false],
    [() => stepBack(), false],
  ] as const) {
    await button('Ask').click();
    await expect.element(page.getByRole('alertdialog', { name: 'Delete?' })).toBeVisible();
    await leave();
    // Taking the answers out leaves the list empty for the next round. While none has come, the
    // comparison with one answer fails and is tried again.
    await vi.waitFor(() => expect(answers.splice(0)).toEqual([answer]));
    await vi.waitFor(() => expect(document.activeElement?.textContent).toBe('Ask'));
  }
});

/**
 * The answer removes the very button that opened the question, so the focus cannot return there.
 * The main element can take it instead because of its tabIndex.
 */
function FirstOfAll() {
  const [isEmpty, setEmpty] = useState(true);
  const add = () => showConfirmSheet(question).then(() => setEmpty(false));
  return <main tabIndex={-1}>{isEmpty && <AppButton label="Add the first" onPress={add} />}</main>;
}

test('who closes a sheet whose button is gone is on the page', async () => {
  showForTest(<FirstOfAll />);
  await button('Add the first').click();
  await button('Delete').click();
  await vi.waitFor(() => expect(document.activeElement?.tagName).toBe('MAIN'));
});

// The question lies above the sheet and resolves first, hence true before "done".
test('sheets stack, and each gives one result however often it is closed', async () => {
  await button('Write').click();
  await button('Ask again').click();
  await button('Delete').click();
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument();
  await button('Done').click();
  // Comes right after the sheet was closed with "done". A second result would show up as an extra
  // entry in the list.
  stepBack();
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  expect(answers).toEqual([true, 'done']);
});

// The second sheet opens when no element inside the coloured page has the focus any more, so its
// tone cannot be found through the focused button.
test('a sheet that follows on another keeps the colour of their page', async () => {
  const one = (title: string) =>
    showAppSheet((close) => (
      <AppSheetFrame title={title}>
        <AppButton label="Go on" onPress={() => close()} />
      </AppSheetFrame>
    ));
  // The wait looks every millisecond, because the moment in which the body has the focus may be
  // short.
  const both = async () => {
    await one('First');
    // Its view is loaded meanwhile, and the focus is gone with the first.
    await vi.waitFor(() => expect(document.activeElement).toBe(document.body), { interval: 1 });
    await one('Second');
  };
  showForTest(
    <AccentToneScope tone={makeAccentTone(lightColors, '#4040c0')}>
      <AppButton label="Begin" onPress={() => both()} />
    </AccentToneScope>,
  );
  await button('Begin').click();
  await button('Go on').click();
  const second = page.getByRole('dialog', { name: 'Second' });
  await expect.element(second).toBeVisible();
  // The mark of the tone may sit on the dialog, above it or inside it; any of these will do.
  expect(second.element().closest('[data-tone]') ?? second.element().querySelector('[data-tone]')).not.toBeNull();
  await second.getByRole('button', { name: 'Go on' }).click();
});

test('a closed sheet leaves the page free, also when its movement is broken off', async () => {
  // Does nothing until the sheet is rendered, which puts the real close function here.
  let leave = () => {};
  showAppSheet((close) => {
    leave = close;
    return <AppSheetFrame title="Brief">Gone at once</AppSheetFrame>;
  });
  // A fully opaque scrim shows that the sheet has come in, so what is broken off below is its way
  // out.
  await vi.waitFor(() => expect(getComputedStyle(document.querySelector('.bg-scrim')!).opacity).toBe('1'));
  const breakOff = () => {
    for (const movement of document.getAnimations()) movement.cancel();
  };
  const watch = new MutationObserver(breakOff);
  // The attribute data-exiting appears when the way out begins. Cancelling every animation at that
  // moment means none of them finishes normally, yet the dialog must still be removed.
  watch.observe(document.body, { subtree: true, attributeFilter: ['data-exiting'] });
  leave();
  await expect.poll(() => document.querySelector('[role=dialog]')).toBeNull();
  watch.disconnect();
  // These clicks succeed only if nothing invisible still covers the page or keeps it inert.
  await button('Ask').click();
  await button('Keep').click();
  await vi.waitFor(() => expect(answers).toEqual([false]));
});

test('what lies below a sheet on its way out can be tapped already', async () => {
  await expect.element(button('Ask')).toBeVisible();
  const below = button('Ask').element();
  // Measured before the sheet opens; 20 pixels right and down of this corner is the point tested
  // later.
  const { x, y } = below.getBoundingClientRect();
  await button('Write').click();
  await button('Done').click();
  // Gives an element only while the scrim is on its way out. Once the scrim is gone it gives null,
  // the document stands in, and the button does not contain that. So the check cannot pass late,
  // after the sheet has already left.
  const tapped = () => document.querySelector('.bg-scrim[data-exiting]') && document.elementFromPoint(x + 20, y + 20);
  await vi.waitFor(() => expect(below.contains(tapped() ?? document)).toBe(true), { interval: 10 });
});

test('a sheet is dragged away, unless it holds what must not be lost', async () => {
  // Pulls the sheet down by its title to the text in its body.
  const drag = async (dismissible: boolean) => {
    const render = () => (
      <AppSheetFrame title="Long">
        <div className="h-200">Foot</div>
      </AppSheetFrame>
    );
    showAppSheet(render, { dismissible }).then(note);
    await userEvent.dragAndDrop(page.getByRole('heading', { name: 'Long' }), page.getByText('Foot'));
  };
  await drag(false);
  // Nothing happens that could be waited for, so time is given in which a wrong closing would
  // show.
  await new Promise((settled) => setTimeout(settled, 400));
  expect(answers).toEqual([]);
  // Stepping back still closes a sheet that cannot be dragged away. It must be gone before the
  // next one opens with the same title.
  stepBack();
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();

  await drag(true);
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
});

/**
 * Three kinds of input with different weight: the text and the chip count as something entered,
 * the search field does not. The chip takes part through useFormState in place of useState.
 */
const Letter = () => {
  const [isUrgent, setUrgent] = useFormState(false);
  return (
    <AppSheetFrame title="Letter">
      <AppTextField label="Text" initialText="Dear" />
      <AppTextField keyboardType="search" label="Find" />
      <ChoiceChip label="Urgent" onPress={() => setUrgent(!isUrgent)} selected={isUrgent} />
      <p>Yours, Narges</p>
    </AppSheetFrame>
  );
};

/**
 * Pressing it disables it while it has the focus, and a disabled button receives no keys.
 */
function OnlyOnce() {
  const [isDone, setDone] = useState(false);
  return <AppButton disabled={isDone} label="Only once" onPress={() => setDone(true)} />;
}

test('Escape leaves a sheet also when the button that had the focus is out of use', async () => {
  showAppSheet(() => (
    <AppSheetFrame title="Note">
      <OnlyOnce />
    </AppSheetFrame>
  )).then(note);
  await button('Only once').click();
  await expect.element(button('Only once')).toBeDisabled();
  await userEvent.keyboard('{Escape}');
  // Polled until the result is there: one undefined, as the sheet closed without a value.
  await expect.poll(() => answers).toEqual([undefined]);
});

test('a form with something entered asks before a slip closes it', async () => {
  const asked = page.getByRole('alertdialog', { name: 'Close without saving?' });
  const form = page.getByRole('dialog', { name: 'Letter' });
  // Set when the sheet renders, so the test can close the form from outside, as a finished sending
  // would.
  let send: (result: string) => void;
  const open = async () => {
    showAppSheet<string>((close) => {
      send = close;
      return <Letter />;
    }).then(note);
    await expect.element(form).toBeVisible();
    // Before that a tap on the ground is none.
    await vi.waitFor(() => expect(document.querySelector('.bg-scrim')!.getAnimations()).toEqual([]));
  };
  // All of these would close an unchanged form. The double step makes its second press only if the
  // first reports that it was handled.
  const slips = [
    () => userEvent.click(document.elementFromPoint(5, 5)!),
    () => userEvent.keyboard('{Escape}'),
    () => stepBack(),
    // Two presses at once are one question.
    () => stepBack() && stepBack(),
    () => userEvent.dragAndDrop(page.getByRole('heading', { name: 'Letter' }), page.getByText('Yours')),
  ];
  // Choosing to continue must leave the form open and bring the focus back into it. A second
  // question would still cover the form and hold the focus.
  const isAsked = async (slip: () => unknown) => {
    await slip();
    await asked.getByRole('button', { name: 'Continue' }).click();
    await vi.waitFor(() => expect(form.element().contains(document.activeElement)).toBe(true));
  };
  await open();
  await page.getByLabelText('Text').fill('Dear Omid');
  for (const slip of slips) await isAsked(slip);
  // Puts the text back to its initial "Dear", so from here only the chip differs from the start
  // and must be enough for the question.
  await page.getByLabelText('Text').fill('Dear');
  await button('Urgent').click();
  await isAsked(stepBack);
  // It is sent at last while somebody is still being asked.
  stepBack();
  await expect.element(asked).toBeVisible();
  // Closing with a result does not wait for the open question: both sheets go, and the form
  // resolves once, with "sent".
  send!('sent');
  await expect.element(asked).not.toBeInTheDocument();
  expect(answers.splice(0)).toEqual(['sent']);

  await expect.element(form).not.toBeInTheDocument();
  await open();
  // A search is nothing to lose, so stepping back closes this form without a question and it
  // resolves to undefined.
  await form.getByLabelText('Find').fill('Omid');
  stepBack();
  await expect.element(form).not.toBeInTheDocument();
  expect(answers).toEqual([undefined]);
});

test('who throws a form away has heard what is lost, and is back at the button that opened it', async () => {
  showForTest(
    <>
      <main tabIndex={-1}>
        <AppButton label="Read" onPress={() => {}} />
      </main>
      <AppButton label="New letter" onPress={() => showAppSheet(() => <Letter />)} />
    </>,
  );
  // Pressed first so that an earlier focus exists. In the end the focus must be on the opener,
  // neither here nor on the main element.
  await button('Read').click();
  await button('New letter').click();
  await page.getByLabelText('Text').fill('Dear Omid');
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByRole('alertdialog')).toHaveAccessibleDescription('What you entered is not saved yet.');
  await button('Close without saving').click();
  await vi.waitFor(() => expect(document.activeElement?.textContent).toBe('New letter'));
});

test('what is open closes when the signed-in period ends', async () => {
  await button('Write').click();
  await expect.element(page.getByRole('dialog', { name: 'Note' })).toBeVisible();
  // Replaces the store while the sheet is open. The sheet goes although it is not dismissible, and
  // its promise still settles, with undefined.
  renewAppStore();
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  expect(answers).toEqual([undefined]);
});

test('an action sheet gives the key of the chosen row; a disabled row does nothing', async () => {
  showActionSheet({
    options: [
      { key: 'edit', label: 'Edit', disabled: true },
      { key: 'share', label: 'Share' },
    ],
  }).then(note);
  await expect.element(button('Edit')).toBeDisabled();
  await button('Share').click();
  await vi.waitFor(() => expect(answers).toEqual(['share']));
});

test('the phone’s own question can be answered above an open sheet', async () => {
  await button('Write').click();
  await expect.element(button('Done')).toBeVisible();
  // Not awaited yet, since the promise settles only once the question above the sheet has been
  // answered.
  const asked = askOnPhone('permission', 'Allow?');
  // The last button is the one that agrees, as the true below shows.
  await page.getByRole('dialog', { name: 'Allow?' }).getByRole('button').last().click();
  expect(await asked).toBe(true);
  // The sheet below has to be usable again and must not have been closed by the tap on the
  // question above it.
  await button('Done').click();
  await expect.poll(() => answers).toEqual(['done']);
});
