import type { Command } from '../services/control/commands.ts';

/** Sends a command to the simulated services of a running server, as their control page does. */
export async function commandServices(address: string, command: Command): Promise<void> {
  const reply = await fetch(`${address}services/control/state`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(command),
  });
  if (!reply.ok) throw new Error(`The services refused a command: ${await reply.text()}`);
}

/** Sets the simulated services' clock to 10:00, when the quiz is open. Call this before the page loads. */
export const setClockToQuizHours = (address: string) =>
  commandServices(address, { do: 'setClock', time: new Date().setHours(10, 0, 0, 0) });
