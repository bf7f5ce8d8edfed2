// Opens the questions about an account; their code comes when they are first asked.
export const openAccountCompletion = async (accountId: string) =>
  (await import('./account-completion-flow.tsx')).askForAccountCompletion(accountId);
