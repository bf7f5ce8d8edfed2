// A server that takes a question and stays silent keeps nobody waiting before an empty page.

export const patienceMs = 12_000;

/** Runs `tell` when there is no answer after a while. The question goes on, and its answer still counts. */
export function onSilence(answer: Promise<unknown>, tell: () => void) {
  const timer = setTimeout(tell, patienceMs);
  const end = () => clearTimeout(timer);
  answer.then(end, end);
}
