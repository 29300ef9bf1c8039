// Commands import this file, so that they print mistakes of their users without a stack trace.
process.on('uncaughtException', error => {
  // A `TypeError` is a mistake in the command's own code, so its stack trace is needed.
  console.error(error instanceof TypeError ? error : error.message);
  process.exit(1);
});
